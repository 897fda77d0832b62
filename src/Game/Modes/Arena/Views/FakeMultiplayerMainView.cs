using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Views;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Modes.Arena.Views;

/// <summary>Shows the player's arena rating, what a duel wins or loses, and the progress to the next reward.</summary>
public sealed class FakeMultiplayerMainView : Component
{
    [Content(Required = true)] private Image _hero = null!;
    [Content(Required = true)] private Image _rival = null!;
    [Content(Required = true)] private LocalizationText _currentRating = null!;
    [Content(Required = true)] private LocalizationText _rewardRequirement = null!;
    [Content(Required = true)] private LocalizationText _stakes = null!;
    [Content(Required = true)] private ProgressBarView _progress = null!;
    [Content(Required = true)] private FakeMultiplayerRewardSlot _rewardSlot = null!;

    /// <summary>The badge on this page's tab, shown while a reward can be claimed.</summary>
    [Content] private SceneObject? _badge = null;

    private static FakeMultiplayerManager Manager => GameCore.Instance.FakeMultiplayerManager;

    protected override void OnCreated() => _rewardSlot.RewardButton.OnClick += TryToAddReward;
    protected override void OnEnabled() => Refresh();

    private void Refresh()
    {
        var heroes = GameCore.Instance.HeroesManager;
        _hero.Picture = ItemSlotExtensions.GetIconHero(heroes.GetCurrentHeroSkin());
        _rival.Picture = ItemSlotExtensions.GetIconHero(heroes.GetHeroesId().First(id => id != heroes.CurrentHero));
        _currentRating.SetLocalizationArgs(Manager.PlayerRating);
        _rewardRequirement.SetLocalizationArgs(Manager.NextRewardRequirement);
        _stakes.SetLocalizationArgs(Manager.CommonData.RoundWinRating, -Manager.RatingAtStake);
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
