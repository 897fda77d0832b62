using Embermoor.Engine;
using Embermoor.Meta.BattlePass.Seasons;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Meta.BattlePass.Views.Track;

/// <summary>The tile of the bonus reward, which can be earned again and again after the track's last level.</summary>
public sealed class BattlePassBonusView : Component
{
    [Content(Required = true)] private BattlePassRewardView _rewardView = null!;
    [Content(Required = true)] private Label _collectionProgress = null!;
    [Content(Required = true)] private ProgressBarView _progressBarView = null!;
    [Content(Required = true)] private Button _buttonLevelUp = null!;

    public event Action? LevelUpClick;

    public void Show(BattlePassProcessor progress, BattlePassSeason season, Action<BattlePassRewardView> onClick)
    {
        var (collected, count) = (progress.CollectedAdditionalRewardsCount, season.AdditionalLevelsCount);
        Object.Active = count > 0 && season.AdditionalReward.IsAdditionalReward;
        var status = progress.HasAvailableAdditionalRewards ? BattlePassRewardStatus.ReadyToTake
            : collected >= count ? BattlePassRewardStatus.Taken
            : BattlePassRewardStatus.Disabled;
        _rewardView.Set(season.AdditionalReward, status, onClick);
        _collectionProgress.Text = $"{Math.Min(collected + 1, count)}/{count}";
        _buttonLevelUp.Interactable = progress is { IsAdditionalRewardEnabled: true, LevelsLeft: > 0 };
        if (Object.Active)
            _progressBarView.Set(progress.CurrentAdditionalPassLevelExperience, progress.CurrentAdditionalPassRequiredExperience);
    }

    protected override void OnCreated() => _buttonLevelUp.OnClick += () => LevelUpClick?.Invoke();
}
