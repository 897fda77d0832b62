using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Consumables.Views;
using Embermoor.UI.Kit.Lists;

namespace Embermoor.Meta.Consumables.Hud;

/// <summary>An icon for each potion at work, the first to end first.</summary>
public sealed class ConsumableEffectsInfoPanel : Component, IUpdate
{
    /// <summary>A few updates a second are enough, since a ring takes minutes to run out.</summary>
    private const double SecondsBetweenUpdates = 0.25;

    [Content(Required = true)] private ListView _container = null!;
    [Content(Required = true)] private ConsumableEffectsIconSettings _iconSettings = null!;

    private double _nextUpdate;

    /// <summary>Runs only while a potion works.</summary>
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
