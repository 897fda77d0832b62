using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Battle.Logic.Visitors;
using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Gates;

namespace Embermoor.Modes.Lands;

/// <summary>
/// Makes visitors, such as the angel or the fortune teller, appear when the hero opens the gate of the second or fourth area or beats its
/// boss.
/// </summary>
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
