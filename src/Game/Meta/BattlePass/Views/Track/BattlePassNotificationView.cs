using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.BattlePass.Seasons;

namespace Embermoor.Meta.BattlePass.Views.Track;

/// <summary>
/// A panel beside the track with the next valuable premium reward that isn't in view yet. A click scrolls to that reward.
/// </summary>
public sealed class BattlePassNotificationView : Component
{
    [Content(Required = true)] private BattlePassTrackView _track = null!;
    [Content(Required = true)] private Button _button = null!;
    [Content(Required = true)] private Label _levelLabel = null!;
    [Content(Required = true)] private Label _nameLabel = null!;
    [Content(Required = true)] private Label _description = null!;
    [Content(Required = true)] private Image _icon = null!;

    /// <summary>Pictures of chests by the reward's icon name: a key is shown as the chest that it opens.</summary>
    [Content(Required = true)] private BattlePassObjectResources _chests = null!;

    /// <summary>The levels whose premium reward this panel can show, counted from 1, in rising order.</summary>
    [Content] private List<int> _levels = [];

    private BattlePassProcessor? _progress;
    private IReadOnlyList<DefaultBattlePassReward> _rewards = [];
    private DefaultBattlePassReward? _shown;
    private ChestReward? _chest;

    public void Show(BattlePassProcessor progress, BattlePassSeason season)
    {
        _progress = progress;
        _rewards = [.. season.PremiumRewards.Where(reward => _levels.Contains(reward.Index + 1))];
        Object.Active = _rewards.Count > 0;
        FollowTrack();
    }

    protected override void OnCreated()
    {
        _track.Scrolled += FollowTrack;
        _button.OnClick += () => _track.ScrollTo(_shown!.Index - 2);
    }

    private void FollowTrack()
    {
        if (_rewards.Count == 0)
            return;

        var next = _rewards.FirstOrDefault(IsAhead) ?? _rewards[^1];
        if (next != _shown)
            Setup(next);
    }

    private bool IsAhead(DefaultBattlePassReward reward) =>
        reward.Index > _track.LastVisibleStep && _progress!.GetStatusForReward(reward) != BattlePassRewardStatus.Taken;

    private void Setup(DefaultBattlePassReward reward)
    {
        _shown = reward;
        var entry = BattlePassRewardView.Describe(reward);
        _levelLabel.Text = Translations.Get(LocalizationKeys.Kit.Level, reward.Index + 1);
        (_nameLabel.Text, _description.Text, _icon.Picture) = (entry.Name, entry.Description, entry.Icon);

        _chest?.Object.Destroy();
        _chest = new ChestRewardsFactory(_chests).Spawn(reward.Icon, _icon.Object.Parent!);
        _icon.Object.Active = _chest == null;
    }
}
