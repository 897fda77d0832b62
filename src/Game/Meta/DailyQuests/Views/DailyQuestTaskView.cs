using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Tasks;
using Embermoor.Resources.Tables;
using Embermoor.Services.Monetisation.Adverts;
using Embermoor.UI.Kit.Lists;

namespace Embermoor.Meta.DailyQuests.Views;

/// <summary>The row of one quest. Where claiming takes an advert or the premium pass, another button stands in for Claim.</summary>
public sealed class DailyQuestTaskView : Component
{
    [Content(Required = true)] private ProgressRowView _row = null!;
    [Content(Required = true)] private Button _buttonGetAds = null!;
    [Content(Required = true)] private Button _buttonUnlockBattlePass = null!;
    [Content(Required = true)] private SceneObject _battlePassMark = null!;
    [Content(Required = true)] private VectorImage _pointsIcon = null!;

    /// <summary>The rows' icons, by the name of the task's type.</summary>
    [Content(Required = true)] private IconsResources _icons = null!;

    private IDailyQuest _quest = null!;
    private Action? _onUnlock, _onNoAdvert;

    public void SetQuest(IDailyQuest quest, Action onUnlock, Action onNoAdvert)
    {
        (_quest, _onUnlock, _onNoAdvert) = (quest, onUnlock, onNoAdvert);
        var isPremium = quest.TaskGroup == TaskGroup.BattlePass;
        var isLocked = isPremium && !quest.IsRewardTaken && !GameCore.Instance.BattlePassManager.HasBoughtBattlePass;
        var needsAdvert = quest.TaskGroup == TaskGroup.Ads && quest.IsRewardAvailable;
        (_battlePassMark.Active, _buttonUnlockBattlePass.Object.Active, _buttonGetAds.Object.Active) = (isPremium, isLocked, needsAdvert);

        _icons.TryGetItemById(quest.TaskType.ToString(), out var icon);
        _row.Show(
            icon, Translations.Get(quest.Description, quest.RequiredAmount), quest.CurrentAmount, quest.RequiredAmount, quest.IsRewardTaken,
            () => Claim(quest), hasOwnButton: isLocked || needsAdvert);
        _row.SetPrize(_pointsIcon, quest.RewardExperience);
    }

    protected override void OnCreated()
    {
        _buttonGetAds.OnClick += () => ClaimAfterAdvert(_quest);
        _buttonUnlockBattlePass.OnClick += () => _onUnlock?.Invoke();
    }

    private static void Claim(IDailyQuest quest) => GameCore.Instance.DailyQuestsManager.TakeQuestReward(quest);

    /// <summary>Claims this quest after an advert. When the advert ends, the row may already show another quest.</summary>
    private void ClaimAfterAdvert(IDailyQuest quest)
    {
        var isShown = GameCore.Instance.AdvertisementManager.TryToShowRewarded(
            AdvertisementManager.VideoRewarded, OnEnded, AdvertisingPlacementType.DailyQuests, TypeReward.Unknown, 1);
        if (!isShown)
            _onNoAdvert?.Invoke();

        void OnEnded(bool isWatched)
        {
            if (isWatched)
                Claim(quest);
        }
    }
}
