using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;
using Embermoor.UI.Badges;

namespace Embermoor.Meta.Talents.Views;

/// <summary>The marker over the sage. It shows while the player can pay for the next talent upgrade.</summary>
public sealed class TalentsNPCNotificationView : NPCNotificationView
{
    protected override bool HasSomething => GameCore.Instance.TalentManager.CanUpgradeAnyTalent;

    protected override void Subscribe() => GameCore.Instance.CurrencyManager.CurrencyAmountChanged += OnBalanceChanged;
    protected override void Unsubscribe() => GameCore.Instance.CurrencyManager.CurrencyAmountChanged -= OnBalanceChanged;

    private void OnBalanceChanged(CurrencyType type)
    {
        if (type == GameCore.Instance.TalentManager.CurrencyType)
            CheckNotificationState();
    }
}
