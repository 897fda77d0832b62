using Embermoor.Core.Startup;
using Disposable = R3.Disposable;

namespace Embermoor.Meta.Consumables.Views;

public static class ConsumableChanges
{
    /// <summary>Calls back whenever a potion is added, moved or used, or its effect ends, until the returned object is disposed.</summary>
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
