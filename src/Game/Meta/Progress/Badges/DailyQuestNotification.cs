using Embermoor.Core.Startup;
using Embermoor.Meta.BattlePass;
using Embermoor.Meta.DailyQuests;
using Embermoor.UI.Badges;

namespace Embermoor.Meta.Progress.Badges;

/// <summary>The badge on the button of the daily quests. Its creation counts as opening the game, for quests that ask for that.</summary>
public sealed class DailyQuestNotification : Notification
{
    protected override void OnCreated()
    {
        GameCore.Instance.DailyQuestsManager.OnGameOpened();
        SetActiveOnAwake(IsAnythingWaiting());
        base.OnCreated();
    }

    protected override void Subscribe()
    {
        var events = GameCore.Instance.EventManager;
        events.SubscribeTo<DailyQuestCompletedEvent>(UpdateNotification);
        events.SubscribeTo<DailyQuestReadyForCompleteEvent>(UpdateNotification);
        events.SubscribeTo<DailyQuestTakenEvent>(UpdateNotification);
        events.SubscribeTo<DailyQuestsReloadedEvent>(UpdateNotification);
        events.SubscribeTo<RewardForDailyQuestReadyForReceiveEvent>(UpdateNotification);
        events.SubscribeTo<RewardForDailyQuestReceivedEvent>(UpdateNotification);
        events.SubscribeTo<BattlePassPurchaseProcessedEvent>(UpdateNotification);
        events.SubscribeTo<BattlePassFinishedEvent>(UpdateNotification);
    }

    private static bool IsAnythingWaiting() =>
        GameCore.Instance.DailyQuestsManager is { HasNotTakenExperienceForQuests: true } or { HasNotCollectedProgressReward: true };

    private void UpdateNotification<T>(T e) => SetActive(IsAnythingWaiting());
}
