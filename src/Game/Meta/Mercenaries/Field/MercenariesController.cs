using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Meta.Mercenaries.Field;

/// <summary>Tells the loaded chapter's spots what has changed, and sends those to the altar for whom it has room.</summary>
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

    /// <summary>From all chapters, or a place that was paid for would stay empty until the hero travels back.</summary>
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

        // Between two chapters there is none.
        if (_altar.Exists())
            _altar.ShowVisitors(Manager.PlacedMercenaries.Except(_spots.Select(spot => spot.MercenaryId)));
    }
}
