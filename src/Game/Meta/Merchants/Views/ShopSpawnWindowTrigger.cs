using Embermoor.Battle.World.Stage;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Merchants.Views;

/// <summary>The zone at a merchant's shadow, which opens the window for summoning him.</summary>
public sealed class ShopSpawnWindowTrigger : WindowByPlayerTrigger
{
    [Content(Required = true)] private ShopSpawnController _shopSpawnController = null!;

    protected override IWindowData WindowData => new ShopSpawnWindowData(_shopSpawnController.ShopSpawnType);

    public void Disable() => Object.Active = false;
}
