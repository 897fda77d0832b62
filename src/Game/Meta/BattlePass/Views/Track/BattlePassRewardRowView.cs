using Embermoor.Engine;
using Embermoor.Meta.BattlePass.Seasons;

namespace Embermoor.Meta.BattlePass.Views.Track;

/// <summary>One level of the track, with its free and its premium reward.</summary>
public sealed class BattlePassRewardRowView : Component
{
    [Content(Required = true)] private BattlePassRewardView _freeRewardView = null!;
    [Content(Required = true)] private BattlePassRewardView _premiumRewardView = null!;
    [Content(Required = true)] private Image _medal = null!;
    [Content(Required = true)] private Label _level = null!;

    public void Show(BattlePassProcessor progress, BattlePassSeason season, int index, Action<BattlePassRewardView> onClick)
    {
        var (free, premium) = (season.FreeRewards.ElementAtOrDefault(index), season.PremiumRewards.ElementAtOrDefault(index));
        _freeRewardView.Set(free, progress.GetStatusForReward(free), onClick);
        _premiumRewardView.Set(premium, progress.GetStatusForReward(premium), onClick);
        _level.Text = $"{index + 1}";
        _medal.Piece = index <= progress.SeasonLevel ? "Step.Reached" : "Step";
    }
}
