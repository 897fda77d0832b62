using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Dungeons;
using Embermoor.Modes.Gates;
using Embermoor.Modes.Lands;

namespace Playtest.Routes;

/// <summary>What a player learns about the loaded chapter: its places, and the levels that they are meant for.</summary>
internal sealed class Land
{
    private const int KeeperArea = 2, LordArea = 4;

    private readonly Dictionary<EnemySpawnPoint, int> _areas = [];

    /// <summary>By area, the level of its lowest gate. The first area has none.</summary>
    private readonly Dictionary<int, int> _openingLevels;

    public Land()
    {
        foreach (var area in Scenes.FindAll<ChapterArea>())
        {
            foreach (var point in area.Object.GetAllInChildren<EnemySpawnPoint>())
                _areas[point] = area.Number;
        }

        var gates = Scenes.FindAll<Gate>().Where(gate => gate.RequireLevelForOpen >= 0).ToList();
        _openingLevels = gates.GroupBy(gate => gate.GetInParents<ChapterArea>()!.Number).Where(area => area.Key > 1)
            .ToDictionary(area => area.Key, area => area.Min(gate => gate.RequireLevelForOpen));
        PortalLevel = gates.Select(gate => gate.RequireLevelForOpen).DefaultIfEmpty().Max();
        (Keeper, Lord) = (LairIn(KeeperArea), LairIn(LordArea));
        PortalOnward = Scenes.FindAll<ChapterTeleport>().FirstOrDefault(portal => NumberOf(portal.ChapterId) > Number);
    }

    public static int CurrentNumber => NumberOf(GameCore.Instance.ChaptersManager.CurrentChapter);

    public int Number { get; } = CurrentNumber;
    public IEnumerable<EnemySpawnPoint> SpawnPoints => _areas.Keys;
    public EnemySpawnPoint? Keeper { get; }
    public EnemySpawnPoint? Lord { get; }
    public DungeonPlace? Door { get; } = Scenes.Find<DungeonPlace>();
    public ChapterTeleport? PortalOnward { get; }
    public int PortalLevel { get; }

    /// <summary>A dungeon's monsters are those of the third area.</summary>
    public int DungeonLevel => _openingLevels.GetValueOrDefault(3) + 1;

    /// <summary>The hero's level opens the way to him.</summary>
    public bool IsLordOpen => HeroLevel >= _openingLevels[LordArea];

    /// <summary>The last one waits behind the last gate.</summary>
    private int LordLevel => PortalOnward == null ? PortalLevel : PortalLevel - 1;

    private static int HeroLevel => GameCore.Instance.BattleManager.Progression.Level;

    /// <summary>Null for a split child, a summoned enemy and a dungeon's monster.</summary>
    public EnemySpawnPoint? HomeOf(EnemyController enemy) => SpawnPoints.FirstOrDefault(point => point.SpawnedEnemy == enemy);

    public int AreaOf(EnemySpawnPoint point) => _areas[point];

    /// <summary>By how many areas it is beyond the one for the hero's level. A boss is meant for the last level of its area.</summary>
    public int TooHard(EnemySpawnPoint point)
    {
        if (point == Lord && HeroLevel < LordLevel || point == Keeper && HeroLevel < _openingLevels[KeeperArea + 1] - 1)
            return 1;

        return AreaOf(point) - 1 - _openingLevels.Values.Count(level => level <= HeroLevel);
    }

    /// <summary>False while the spawn point's respawn timer runs, and once its only enemy is dead.</summary>
    public static bool HasSpawned(EnemySpawnPoint point) =>
        !GameCore.Instance.EnemySpawnStateManager.IsSingleSpawn(point.Name)
        && !GameCore.Instance.EnemySpawnStateManager.TryGetRestOfTimeToSpawn(point.Name, point.RespawnTimeInSec, out _);

    private static int NumberOf(string chapterId) => GameCore.Instance.ChaptersManager.GetChapterIds().IndexOf(chapterId) + 1;

    private EnemySpawnPoint? LairIn(int area) =>
        SpawnPoints.FirstOrDefault(point => AreaOf(point) == area && point.Get<EnemyRespawnTimer>() != null);
}
