using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Windows;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Inventory.Hud;

/// <summary>The inventory's button on the HUD. It is grey while the hero is dead.</summary>
public sealed class OpenInventoryController : OpenBattleWindowButton<InventoryData>
{
    public void SetOpenButtonInteractable(bool isInteractable) => Get<Button>()!.Interactable = isInteractable;

    protected override void OnCreated()
    {
        base.OnCreated();
        GameCore.Instance.EventManager.SubscribeTo<PlayerDeath>(OnDeath);
        GameCore.Instance.EventManager.SubscribeTo<PlayerRiseFinished>(OnRisen);
    }

    private void OnDeath(PlayerDeath e) => SetOpenButtonInteractable(false);
    private void OnRisen(PlayerRiseFinished e) => SetOpenButtonInteractable(true);
}
