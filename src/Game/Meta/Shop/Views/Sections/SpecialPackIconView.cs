using Embermoor.Engine;

namespace Embermoor.Meta.Shop.Views.Sections;

/// <summary>Shows today's box of a special pack, with the pack's own icon beside it.</summary>
public sealed class SpecialPackIconView : Component
{
    [Content(Required = true)] private Image _iconPack = null!;
    [Content(Required = true)] private Image _iconBox = null!;

    public void Initialize(string iconPackName, string iconBoxName) =>
        (_iconPack.Picture, _iconBox.Picture) = (Content.Load<VectorImage>(iconPackName), Content.Load<VectorImage>(iconBoxName));
}
