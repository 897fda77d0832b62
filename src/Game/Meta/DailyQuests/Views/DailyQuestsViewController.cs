using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.BattlePass;
using Embermoor.Meta.Economy.Rewards.Animations;
using Embermoor.Services.Sounds;
using Embermoor.UI.Kit.Counters;
using Embermoor.UI.Kit.Lists;
using Embermoor.UI.Kit.Overlays;
using Embermoor.UI.Settings;

namespace Embermoor.Meta.DailyQuests.Views;

/// <summary>Shows today's quests, the milestone chests and the time until the next quests. Updates itself while it is shown.</summary>
public sealed class DailyQuestsViewController : TranslatedView
{
    [Content(Required = true)] private TimerText _timerLabel = null!;
    [Content(Required = true)] private ScrollView _scroll = null!;
    [Content(Required = true)] private ListView _rows = null!;
    [Content(Required = true)] private DailyQuestProgressController _dailyQuestProgress = null!;
    [Content(Required = true)] private AddItemsController _addController = null!;
    [Content(Required = true)] private ErrorController _noAdvert = null!;

    /// <summary>Raised when the player clicks on the lock of a quest that needs the premium pass.</summary>
    public event Action? UnlockBattlePassRequest;

    private static DailyQuestsManager Manager => GameCore.Instance.DailyQuestsManager;
    private static EventManager Events => GameCore.Instance.EventManager;

    public void Show() => Object.Active = true;
    public void Hide() => Object.Active = false;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Events.SubscribeTo<DailyQuestsReloadedEvent>(OnReloaded);
        Events.SubscribeTo<DailyQuestCompletedEvent>(OnQuestClaimed);
        Events.SubscribeTo<DailyQuestReadyForCompleteEvent>(OnChanged);
        Events.SubscribeTo<BattlePassPurchaseProcessedEvent>(OnChanged);
        ShowDay();
        Events.PushEvent<DailyQuestViewOpenedEvent>();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (Application.IsQuitting)
            return;

        Events.UnSubscribeFrom<DailyQuestsReloadedEvent>(OnReloaded);
        Events.UnSubscribeFrom<DailyQuestCompletedEvent>(OnQuestClaimed);
        Events.UnSubscribeFrom<DailyQuestReadyForCompleteEvent>(OnChanged);
        Events.UnSubscribeFrom<BattlePassPurchaseProcessedEvent>(OnChanged);
        Events.PushEvent<DailyQuestViewHiddenEvent>();
    }

    protected override void ActualizeText() => UpdateQuests();

    private void ShowDay()
    {
        _scroll.Position = new(0, 1);
        _scroll.StopMovement();
        Manager.OnGameOpened();
        UpdateQuests();
        _dailyQuestProgress.SetupRewards();
        var left = Manager.NextRestartDate - GameCore.Instance.CoreLogicManager.Time.GetTimestamp();
        _timerLabel.Set(TimeSpan.FromMilliseconds(Math.Max(0, left.Value)));
    }

    private void UpdateQuests() => _rows.Fill(
        Manager.Quests.OrderByDescending(quest => quest.IsRewardAvailable).ThenBy(quest => quest.IsCompleted).ThenBy(quest => quest.Index),
        (DailyQuestTaskView row, IDailyQuest quest) => row.SetQuest(quest, () => UnlockBattlePassRequest?.Invoke(), _noAdvert.ShowError));

    private void OnChanged<TEvent>(TEvent e) => UpdateQuests();
    private void OnReloaded(DailyQuestsReloadedEvent e) => ShowDay();

    private void OnQuestClaimed(DailyQuestCompletedEvent e)
    {
        UpdateQuests();
        ShowGain(e.Experience).Forget();
    }

    private async Task ShowGain(int points)
    {
        await _addController.ShowAsync(points);
        if (!IsLive)
            return;

        AudioController.Instance.PlaySound(UISounds.PrizeShow);
        _dailyQuestProgress.UpdateProgress();
    }
}
