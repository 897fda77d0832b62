using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Windows;
using Embermoor.Meta.TarotCards.Views;
using Embermoor.UI.Badges;

namespace Embermoor.Meta.Inventory.Hud;

/// <summary>Red for a new piece and for news of heroes or cards; green while a place could be filled or a worn piece upgraded.</summary>
public sealed class InventoryBadge : Component, IUpdate
{
    /// <summary>Crystals are picked up many times a second.</summary>
    private const float SecondsBetweenChecks = 0.5f;

    [Content(Required = true)] private Notification _notification = null!;

    private double _nextCheck;

    /// <summary>Runs only while a check is pending.</summary>
    public void Update()
    {
        if (Clock.Real.Seconds < _nextCheck)
            return;

        (_nextCheck, Enabled) = (Clock.Real.Seconds + SecondsBetweenChecks, false);
        var core = GameCore.Instance;
        var (hasNews, canImprove) = (HeroesButton.HasNews || TaroCardsButton.HasNews, false);
        var items = core.InventoryManager.GetEquipment();
        for (var i = 0; i < items.Count && !hasNews; i++)
        {
            var item = items[i];
            if (!InventoryLayoutsController.IsWearable(item))
                continue;

            hasNews = item.State is { IsNew: true, IsEquiped: false };
            canImprove |= item.State.IsEquiped
                ? core.EquipmentManager.ConditionAll(item)
                : core.EquipmentManager.CanEquipment(item.Data.Kind, out _);
        }

        _notification.SetViewColor(hasNews ? NotificationIconColor.Red : NotificationIconColor.Green);
        _notification.SetActive(hasNews || canImprove);
    }

    protected override void OnCreated()
    {
        Own(InventoryChanges.Subscribe(() => Enabled = true));
        GameCore.Instance.EventManager.SubscribeTo<Meta_InventoryCameraEvent>(OnChanged);
        GameCore.Instance.EventManager.SubscribeTo<LevelChangedEvent>(OnChanged);
    }

    private void OnChanged<TEvent>(TEvent e) => Enabled = true;
}
