using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Battle.Logic.Visitors;
using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Gates;

namespace Embermoor.Modes.Lands;

/// <summary>Reports what brings visitors: opening the gates of the second and the fourth area, and beating their bosses.</summary>
public sealed class VisitTriggers : Component
{
    private const int KeeperArea = 2, LordArea = 4;

    private readonly HashSet<EnemySpawnPoint> _lairs = [];

    protected override void OnCreated()
    {
        GameCore.Instance.EventManager.SubscribeTo<StageLoadedEvent>(OnStageLoaded);
        GameCore.Instance.EventManager.SubscribeTo<OpenGateEvent>(OnOpenGate);
    }

    private static void Earn(Component? cause, NpcType atKeeper, NpcType atLord)
    {
        if (cause?.GetInParents<ChapterArea>()?.Number is { } area and (KeeperArea or LordArea))
            GameCore.Instance.BattleManager.EarnVisit(area == KeeperArea ? atKeeper : atLord);
    }

    private void OnStageLoaded(StageLoadedEvent e)
    {
        foreach (var point in Scenes.FindAll<EnemySpawnPoint>())
        {
            if (point.Get<EnemyRespawnTimer>() != null && _lairs.Add(point))
                point.OnEnemyDied += () => Earn(point, NpcType.Demon, NpcType.FortuneTeller);
        }
    }

    private void OnOpenGate(OpenGateEvent e) =>
        Earn(Scenes.FindAll<GateRoot>().FirstOrDefault(root => root.Name == e.Name), NpcType.Angel, NpcType.Engineer);
}
