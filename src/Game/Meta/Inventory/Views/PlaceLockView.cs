using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.BattlePass.Views;
using Embermoor.Meta.Offers;
using Embermoor.UI.Unlocks;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Inventory.Views;

/// <summary>Covers a locked slot for a potion or a tarot card. Says what unlocks the slot, and opens the window that sells it.</summary>
public sealed class PlaceLockView : Component
{
    [Content(Required = true)] private Button _openWindowButton = null!;
    [Content(Required = true)] private Image _icon = null!;
    [Content(Required = true)] private Label _words = null!;
    [Content(Required = true)] private VectorImage _levelIcon = null!;
    [Content(Required = true)] private VectorImage _battlePassIcon = null!;
    [Content(Required = true)] private VectorImage _subscriptionIcon = null!;

    private IWindowData? _seller;

    public void ShowLevel(int level) => Show(_levelIcon, Translations.Get(LocalizationKeys.PlaceLocks.Level, level), null);

    public void ShowBattlePass() => ShowSeller(
        "battle_pass", _battlePassIcon, LocalizationKeys.PlaceLocks.BattlePass,
        GameCore.Instance.BattlePassManager.IsActive ? new BattlePassWindowData() : null);

    public void ShowSubscription() =>
        ShowSeller("shop_special", _subscriptionIcon, LocalizationKeys.PlaceLocks.Subscription, new SubscriptionWindowData());

    protected override void OnCreated() => _openWindowButton.OnClick += OpenSeller;

    private void ShowSeller(string unlockKey, VectorImage icon, string nameKey, IWindowData? seller)
    {
        var core = GameCore.Instance;
        var isOnSale = core.BattleManager.Progression.Level >= core.DefsManager.CommonData.UnlockUIButtons.GetLevel(unlockKey);
        Show(icon, Translations.Get(nameKey), isOnSale ? seller : null);
    }

    private void Show(VectorImage icon, string words, IWindowData? seller) =>
        (_icon.Picture, _words.Text, _seller, _openWindowButton.Interactable) = (icon, words, seller, seller != null);

    /// <summary>Opens the window that sells the slot. Closes the current window first, since only one can be open at a time.</summary>
    private void OpenSeller()
    {
        var events = GameCore.Instance.EventManager;
        events.PushEvent(new HideActiveBattleWindowEvent());
        events.PushEvent(new BattleShowWindowEvent(_seller!));
    }
}
