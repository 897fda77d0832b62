using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Windows;
using Embermoor.Meta.TarotCards.Views;
using Embermoor.UI.Badges;

namespace Embermoor.Meta.Inventory.Hud;

/// <summary>
/// The badge on the inventory's button: red for a new piece, card or skin, green while something can be equipped or upgraded. It disappears
/// when the player has looked into the inventory, whatever he left there.
/// </summary>
public sealed class InventoryBadge : Component, IUpdate
{
    /// <summary>Limits how often the badge is updated, since crystals are picked up many times a second.</summary>
    private const float SecondsBetweenChecks = 0.5f;

    [Content(Required = true)] private Notification _notification = null!;

    private double _nextCheck;

    private static NotificationsManager Memory => GameCore.Instance.NotificationsManager;

    /// <summary>Sets the badge's colour and visibility. Runs only after a change in the inventory or the hero's level.</summary>
    public void Update()
    {
        if (Clock.Real.Seconds < _nextCheck)
            return;

        (_nextCheck, Enabled) = (Clock.Real.Seconds + SecondsBetweenChecks, false);
        var hasNews = TaroCardsButton.HasNewCards
            || GameCore.Instance.InventoryManager.GetEquipment().Any(static item =>
                item.State is { IsNew: true, IsEquiped: false } && InventoryLayoutsController.IsWearable(item))
            || !InventoryOffers.GetNewSkins().All(Memory.IsSeen);
        _notification.SetViewColor(hasNews ? NotificationIconColor.Red : NotificationIconColor.Green);
        _notification.SetActive(hasNews || !InventoryOffers.GetImprovements().All(Memory.IsSeen));
    }

    protected override void OnCreated()
    {
        Own(InventoryChanges.Subscribe(() => Enabled = true));
        GameCore.Instance.EventManager.SubscribeTo<Meta_InventoryCameraEvent>(OnInventoryShown);
        GameCore.Instance.EventManager.SubscribeTo<LevelChangedEvent>(OnLevelChanged);
    }

    private void OnLevelChanged(LevelChangedEvent e) => Enabled = true;

    private void OnInventoryShown(Meta_InventoryCameraEvent e)
    {
        if (!e.Active)
            Memory.SetSeen([.. InventoryOffers.GetNewSkins(), .. InventoryOffers.GetImprovements()]);

        Enabled = true;
    }
}
