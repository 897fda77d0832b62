using Embermoor.Core.Startup;
using Embermoor.UI.Badges;
using static Embermoor.Meta.Mercenaries.AltarUpgradeData;

namespace Embermoor.Meta.Mercenaries.Field;

/// <summary>The marker over the altar. It shows while the bags for the player's absence or those for his play are full.</summary>
public sealed class AltarNPCNotificationView : NPCNotificationView
{
    protected override bool HasSomething => IsFull(UpgradeType.OfflineTimer) || IsFull(UpgradeType.OnlineTimer);

    private static MercenaryManager Mercenaries => GameCore.Instance.MercenaryManager;

    protected override void Subscribe()
    {
        Mercenaries.MercenariesCurrencyValueChanged += CheckNotificationState;
        GameCore.Instance.EventManager.SubscribeTo<CollectAllRewardFromAltarEvent>(Check);
    }

    protected override void Unsubscribe() => Mercenaries.MercenariesCurrencyValueChanged -= CheckNotificationState;

    private static bool IsFull(UpgradeType bags) => Mercenaries.GetRewardCollectingPercent(bags) >= 1;
}
