using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.BattlePass.Seasons;

namespace Embermoor.Meta.BattlePass.Views.Sales;

/// <summary>A line that promises a perk. It shows only in seasons that have the perk.</summary>
public sealed class BattlePassFeatureElement : Component
{
    public List<BattlePassFeature> Feature { get; set; } = [];

    protected override void OnCreated() => GameCore.Instance.EventManager.SubscribeTo<BattlePassStartedEvent>(OnSeasonStarted);

    protected override void OnStarted() => FollowSeason();

    private void OnSeasonStarted(BattlePassStartedEvent e) => FollowSeason();

    private void FollowSeason() =>
        Object.SetHidden(this, !Feature.Exists(GameCore.Instance.BattlePassManager.FeaturesContainer.IsFeatureContainsInActiveSeason));
}
