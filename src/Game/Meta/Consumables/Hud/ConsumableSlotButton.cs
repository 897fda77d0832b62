using System.Numerics;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Views;
using Embermoor.UI.Tutorial.Markers;

namespace Embermoor.Meta.Consumables.Hud;

/// <summary>A slot for a potion on the HUD. It moves up while the pouch button is pressed, and grows under the pointer.</summary>
public sealed class ConsumableSlotButton : Component, IPointerEnter, IPointerExit
{
    private const float SelectedScale = 1.5f, ScaleDuration = 0.3f;

    [Content(Required = true)] private Button _button = null!;
    [Content(Required = true)] private ItemSlot _slotView = null!;
    [Content(Required = true)] private SceneObject _lockedIconGo = null!;
    [Content(Required = true)] private SceneObject _keyHint = null!;

    /// <summary>Where the tutorial asks the player to drink.</summary>
    [Content(Required = true)] private TutorialHelperIdentifier _marker = null!;

    /// <summary>The part that moves and grows. The button itself stays in place, or it would slip from under the pointer.</summary>
    [Content(Required = true)] private Rectangle _rectTransform = null!;
    [Content] private Vector2 _startPosition = Vector2.Zero;
    [Content] private Vector2 _endPosition = new(0, 18);
    [Content] private float _showDuration = 0.12f;
    [Content] private float _hideDuration = 0.12f;

    private Tween? _move, _scale;

    /// <summary>Raised by a click on the slot and by its key.</summary>
    public event Action<ConsumablePlace>? Clicked;

    public ConsumablePlace Placement { get; set; }

    /// <summary>Whether the pointer is over the slot and came there after the pouch button was pressed.</summary>
    public bool IsSelected { get; private set; }

    public void SetView(ConsumableItemInfo? info, bool isLocked)
    {
        if (info != null)
            _slotView.Set(info);
        else
            _slotView.Clear();

        // A ward helps only against its element. Whoever is told to drink it in any fight wastes it.
        _marker.Enabled = info is { Data.Type: not ConsumableType.Resist };
        (_lockedIconGo.Active, _keyHint.Active, _button.Interactable) = (isLocked, !isLocked, !isLocked);
    }

    public void Show()
    {
        // Otherwise, pressing and releasing the pouch's key would use the potion on which the pointer happens to rest.
        IsSelected = false;
        MoveTo(_endPosition, _showDuration);
    }

    public void Hide() => MoveTo(_startPosition, _hideDuration);

    void IPointerEnter.OnPointerEnter(PointerEvent pointer) => Select(true);
    void IPointerExit.OnPointerExit(PointerEvent pointer) => Select(false);

    protected override void OnCreated() => _button.OnClick += () => Clicked?.Invoke(Placement);

    protected override void OnDisabled()
    {
        _move?.Stop();
        _scale?.Stop();
        (IsSelected, _rectTransform.AnchoredPosition, _rectTransform.Object.Transform.LocalScale) = (false, _startPosition, Vector3.One);
    }

    private void MoveTo(Vector2 position, float duration)
    {
        _move?.Stop();
        _move = _rectTransform.SlideTo(position, duration).Ease(Ease.Linear);
    }

    private void Select(bool isSelected)
    {
        IsSelected = isSelected;
        _scale?.Stop();
        _scale = _rectTransform.Object.Transform.ScaleTo(isSelected ? SelectedScale : 1, ScaleDuration).Ease(Ease.QuadOut);
    }
}
