using Embermoor.Engine;
using Embermoor.Meta.Inventory.Views;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.Meta.Consumables.Hud;

/// <summary>The icon of a running potion, in a circular progress bar that shows how much of its time is left.</summary>
public sealed class ConsumableEffectIconElement : Component
{
    [Content(Required = true)] private Image _icon = null!;
    [Content(Required = true)] private Image _effectIcon = null!;
    [Content(Required = true)] private Image _timerCircleIcon = null!;

    private long _finishTime, _duration;

    public void Set(ConsumableItemInfo info, VectorImage? effectIcon)
    {
        (_finishTime, _duration) = (info.State.EffectFinishTime, Math.Max(info.Data.Duration * 1000L, 1));
        _icon.Picture = info.Data.GetIconItem();
        (_effectIcon.Picture, _effectIcon.Object.Active) = (effectIcon, effectIcon != null);
        ItemSlot.Explain(ItemEntry.Of(info.Data), Get<Tooltip>());
    }

    public void UpdateClockFill(Timestamp now) => _timerCircleIcon.Fill = Math.Clamp((float)(_finishTime - now.Value) / _duration, 0, 1);
}
