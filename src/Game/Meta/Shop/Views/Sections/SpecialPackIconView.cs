using Embermoor.Engine;

namespace Embermoor.Meta.Shop.Views.Sections;

/// <summary>Today's box, and beside it the sign of its pack, which stays the same from day to day.</summary>
public sealed class SpecialPackIconView : Component
{
    [Content(Required = true)] private Image _iconPack = null!;
    [Content(Required = true)] private Image _iconBox = null!;

    public void Initialize(string iconPackName, string iconBoxName) =>
        (_iconPack.Picture, _iconBox.Picture) = (Content.Load<VectorImage>(iconPackName), Content.Load<VectorImage>(iconBoxName));
}
