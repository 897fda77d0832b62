using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Modes.Arena.Views;

/// <summary>The rating, what a duel does to it, and the way to the next reward.</summary>
public sealed class FakeMultiplayerMainView : Component
{
    [Content(Required = true)] private LocalizationText _currentRating = null!;
    [Content(Required = true)] private LocalizationText _rewardRequirement = null!;
    [Content(Required = true)] private LocalizationText _stakes = null!;
    [Content(Required = true)] private ProgressBarView _progress = null!;
    [Content(Required = true)] private FakeMultiplayerRewardSlot _rewardSlot = null!;

    /// <summary>On the tab of this page.</summary>
    [Content] private SceneObject? _badge = null;

    private static FakeMultiplayerManager Manager => GameCore.Instance.FakeMultiplayerManager;

    protected override void OnCreated() => _rewardSlot.RewardButton.OnClick += TryToAddReward;
    protected override void OnEnabled() => Refresh();

    private void Refresh()
    {
        _currentRating.SetLocalizationArgs(Manager.PlayerRating);
        _rewardRequirement.SetLocalizationArgs(Manager.NextRewardRequirement);
        _stakes.SetLocalizationArgs(Manager.CommonData.RoundWinRating);
        _progress.Set(Math.Min(Manager.PlayerRating, Manager.NextRewardRequirement), Manager.NextRewardRequirement);
        _rewardSlot.ShowReward(Manager.GetNextReward());
        _rewardSlot.SetActiveView(Manager.HasCompletedRewardRequirements());
        _badge?.Active = Manager.HasCompletedRewardRequirements();
    }

    private void TryToAddReward()
    {
        if (Manager.TryGetReward())
            Refresh();
    }
}
