using Embermoor.Engine;
using Embermoor.Meta.Inventory.Views;

namespace Embermoor.Meta.Heroes.Views;

/// <summary>The card of one hero or skin in a list from which the player selects one.</summary>
public sealed class HeroCardView : Component
{
    [Content(Required = true)] private Button _button = null!;
    [Content(Required = true)] private Image _frame = null!;
    [Content(Required = true)] private Image _portrait = null!;
    [Content(Required = true)] private Label _caption = null!;
    [Content(Required = true)] private SceneObject _lockMark = null!;
    [Content(Required = true)] private SceneObject _currentMark = null!;
    [Content(Required = true)] private SceneObject _newMark = null!;
    [Content(Required = true)] private SceneObject _upgradeMark = null!;
    [Content] private float _selectedScale = 1.1f;
    [Content] private float _scaleDuration = 0.2f;

    private Tween? _scale;

    public void Set(string skinId, string frameType, string caption, bool isOwned, bool isCurrent)
    {
        (_frame.Piece, _portrait.Picture, _caption.Text) = ("Ware." + frameType, ItemSlotExtensions.GetIconHero(skinId), caption);
        (_lockMark.Active, _currentMark.Active) = (!isOwned, isCurrent);
    }

    public void SetBadges(bool isNew, bool canUpgrade) => (_newMark.Active, _upgradeMark.Active) = (isNew, canUpgrade);

    public void SetSelected(bool isSelected)
    {
        _button.Chosen = isSelected;
        _scale?.Stop();
        _scale = Transform.ScaleTo(isSelected ? _selectedScale : 1, _scaleDuration);
    }
}
