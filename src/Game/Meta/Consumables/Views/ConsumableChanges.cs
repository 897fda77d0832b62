using Embermoor.Core.Startup;
using Disposable = R3.Disposable;

namespace Embermoor.Meta.Consumables.Views;

public static class ConsumableChanges
{
    /// <summary>Calls whenever a potion is found, moved, drunk or wears off, until it is disposed.</summary>
    public static IDisposable Subscribe(Action call)
    {
        var potions = GameCore.Instance.ConsumablesStateManager;
        potions.OnAdded += call;
        potions.OnEquipped += OnItem;
        potions.OnUnEquipped += OnPlace;
        potions.OnUsed += OnItem;
        potions.OnTimeExpired += OnItem;
        return Disposable.Create(() =>
        {
            potions.OnAdded -= call;
            potions.OnEquipped -= OnItem;
            potions.OnUnEquipped -= OnPlace;
            potions.OnUsed -= OnItem;
            potions.OnTimeExpired -= OnItem;
        });

        void OnItem(ConsumableItemInfo info) => call();
        void OnPlace(ConsumablePlace place) => call();
    }
}
