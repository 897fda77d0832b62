using Embermoor.Core.Startup;
using Disposable = R3.Disposable;

namespace Embermoor.Meta.Consumables.Views;

public static class ConsumableChanges
{
    /// <summary>
    /// Calls back whenever a potion is added, moved or used, its effect ends, or the language changes, until the returned object is disposed.
    /// </summary>
    public static IDisposable Subscribe(Action call)
    {
        var (potions, localization) = (GameCore.Instance.ConsumablesStateManager, GameCore.Instance.Localization);
        potions.OnAdded += call;
        potions.OnEquipped += OnItem;
        potions.OnUnEquipped += OnPlace;
        potions.OnUsed += OnItem;
        potions.OnTimeExpired += OnItem;
        localization.OnLocalizationChanged += call;
        return Disposable.Create(() =>
        {
            potions.OnAdded -= call;
            potions.OnEquipped -= OnItem;
            potions.OnUnEquipped -= OnPlace;
            potions.OnUsed -= OnItem;
            potions.OnTimeExpired -= OnItem;
            localization.OnLocalizationChanged -= call;
        });

        void OnItem(ConsumableItemInfo info) => call();
        void OnPlace(ConsumablePlace place) => call();
    }
}
