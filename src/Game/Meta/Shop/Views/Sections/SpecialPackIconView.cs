using Embermoor.Engine;

namespace Embermoor.Meta.Shop.Views.Sections;

/// <summary>Shows the icon of a special pack, and beside it the icon of the pack's content today.</summary>
public sealed class SpecialPackIconView : Component
{
    [Content(Required = true)] private Image _iconPack = null!;
    [Content(Required = true)] private Image _iconBox = null!;

    public void Initialize(string iconPackName, string iconBoxName) =>
        (_iconPack.Picture, _iconBox.Picture) = (Content.Load<VectorImage>(iconPackName), Content.Load<VectorImage>(iconBoxName));
}
