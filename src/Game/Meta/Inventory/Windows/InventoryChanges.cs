using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;
using Disposable = R3.Disposable;

namespace Embermoor.Meta.Inventory.Windows;

public static class InventoryChanges
{
    /// <summary>
    /// Calls back whenever what the player owns, wears or can afford may have changed, until the returned object is disposed.
    /// </summary>
    public static IDisposable Subscribe(Action call)
    {
        var core = GameCore.Instance;
        var (inventory, equipment) = (core.InventoryManager, core.EquipmentManager);
        var (wallet, adverts) = (core.CurrencyManager, core.AdvertisementManager);
        inventory.OnItemsAdd += call;
        inventory.OnItemsRemove += call;
        equipment.ItemChanged += call;
        adverts.DayRestored += call;
        wallet.CurrencyAmountChanged += OnBalanceChanged;
        return Disposable.Create(() =>
        {
            inventory.OnItemsAdd -= call;
            inventory.OnItemsRemove -= call;
            equipment.ItemChanged -= call;
            adverts.DayRestored -= call;
            wallet.CurrencyAmountChanged -= OnBalanceChanged;
        });

        void OnBalanceChanged(CurrencyType type) => call();
    }
}
