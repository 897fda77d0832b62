using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Meta.Mercenaries.Field;

/// <summary>Updates the mercenaries' graves in the loaded chapter, and moves mercenaries to free places at the altar.</summary>
public sealed class MercenariesController : Component
{
    private List<MercenaryController> _spots = [];
    private MercenaryAltarController? _altar;

    private static MercenaryManager Manager => GameCore.Instance.MercenaryManager;

    protected override void OnCreated()
    {
        var events = GameCore.Instance.EventManager;
        events.SubscribeTo<StageLoadedEvent>(OnStageLoaded);
        events.SubscribeTo<MercenariesChangedEvent>(OnGathered);
        events.SubscribeTo<CollectAllRewardFromAltarEvent>(OnAllCollected);
        events.SubscribeTo<MercenaryUpgradedEvent>(OnUpgraded);
        events.SubscribeTo<MercenaryPlacedAtAltarEvent>(OnPlaced);
        events.SubscribeTo<AltarRosterUpgradedEvent>(OnRosterUpgraded);
        events.SubscribeTo<LevelChangedEvent>(OnLevelChanged);
    }

    private void OnStageLoaded(StageLoadedEvent e)
    {
        (_spots, _altar) = (Scenes.FindAll<MercenaryController>(), Scenes.Find<MercenaryAltarController>());
        RefreshSpots();
        FillAltar();
    }

    private void OnUpgraded(MercenaryUpgradedEvent e)
    {
        RefreshSpots();
        if (!e.IsMaxUpgrade)
            return;

        Manager.AddAwaitingMercenaryToAltar(e.Id);
        FillAltar();
    }

    private void OnGathered(MercenariesChangedEvent e) => RefreshSpots();
    private void OnAllCollected(CollectAllRewardFromAltarEvent e) => RefreshSpots();
    private void OnPlaced(MercenaryPlacedAtAltarEvent e) => RefreshSpots();
    private void OnRosterUpgraded(AltarRosterUpgradedEvent e) => FillAltar();
    private void OnLevelChanged(LevelChangedEvent e) => FillAltar();

    /// <summary>
    /// Fills the altar with waiting mercenaries of all chapters. Otherwise, a place that was paid for could stay empty until the hero
    /// travels back.
    /// </summary>
    private static void FillAltar()
    {
        foreach (var type in Manager.GetMercenariesDueAtAltar())
            Manager.PlaceMercenaryAtAltar(type);
    }

    private void RefreshSpots()
    {
        foreach (var spot in _spots)
        {
            if (spot.Exists())
                spot.Refresh();
        }

        // While a chapter is being changed, there is no altar.
        if (_altar.Exists())
            _altar.ShowVisitors(Manager.PlacedMercenaries.Except(_spots.Select(spot => spot.MercenaryId)));
    }
}
