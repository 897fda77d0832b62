using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;
using Embermoor.UI.Badges;

namespace Embermoor.Meta.Roulette.Views;

/// <summary>The marker over the gambler. It shows while the player has enough crystals for a spin.</summary>
public sealed class RouletteNPCNotificationView : NPCNotificationView
{
    protected override bool HasSomething => GameCore.Instance.RouletteManager.HasSoftSpin;

    protected override void Subscribe()
    {
        GameCore.Instance.RouletteManager.AdsSpinReset += CheckNotificationState;
        GameCore.Instance.CurrencyManager.CurrencyAmountChanged += OnBalanceChanged;
    }

    protected override void Unsubscribe()
    {
        GameCore.Instance.RouletteManager.AdsSpinReset -= CheckNotificationState;
        GameCore.Instance.CurrencyManager.CurrencyAmountChanged -= OnBalanceChanged;
    }

    private void OnBalanceChanged(CurrencyType type)
    {
        if (type == CurrencyType.Soft)
            CheckNotificationState();
    }
}
