using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Consumables.Views;
using Embermoor.UI.Kit.Lists;

namespace Embermoor.Meta.Consumables.Hud;

/// <summary>The HUD's list of the potions whose effect is running, with the next one to end first.</summary>
public sealed class ConsumableEffectsInfoPanel : Component, IUpdate
{
    /// <summary>
    /// Seconds between two updates of the progress bars that show the remaining time. A few updates a second are enough, since an effect
    /// lasts minutes.
    /// </summary>
    private const double SecondsBetweenUpdates = 0.25;

    [Content(Required = true)] private ListView _container = null!;
    [Content(Required = true)] private ConsumableEffectsIconSettings _iconSettings = null!;

    private double _nextUpdate;

    /// <summary>Updates the progress bars with the remaining time. Runs only while a potion's effect is running.</summary>
    public void Update()
    {
        if (Clock.Real.Seconds < _nextUpdate)
            return;

        _nextUpdate = Clock.Real.Seconds + SecondsBetweenUpdates;
        var now = GameCore.Instance.CoreLogicManager.Time.GetTimestamp();
        for (var i = 0; i < _container.Count; i++)
            _container.ViewAt<ConsumableEffectIconElement>(i).UpdateClockFill(now);
    }

    protected override void OnCreated() => Own(ConsumableChanges.Subscribe(Refresh));
    protected override void OnStarted() => Refresh();

    private void Refresh()
    {
        _container.Fill(
            GameCore.Instance.ConsumablesStateManager.GetConsumablesInUse(),
            (ConsumableEffectIconElement element, ConsumableItemInfo info) => element.Set(info, _iconSettings.GetSprite(info.Data)));
        (_nextUpdate, Enabled) = (0, _container.Count > 0);
    }
}
