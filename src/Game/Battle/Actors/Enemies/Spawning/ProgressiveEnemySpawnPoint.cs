using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies.Spawning;

/// <summary>
/// A spawn point with a list of enemies. After each death the next enemy of the list spawns, and in the end always the last one.
/// </summary>
public sealed class ProgressiveEnemySpawnPoint : EnemySpawnPoint
{
    [Content] private List<EnemyStageData> _stages = [];

    /// <summary>Whether the hero's level chooses the enemy from the list, instead of the number of deaths.</summary>
    [Content] private bool _adjustToPlayerLevel = false;

    public IReadOnlyList<EnemyStageData> Stages => _stages;
    public int MaxLevelUpgrade => _stages.Count;
    public int CurrentLevel => State.GetEnemyLevel(Name, MaxLevelUpgrade);

    public override string EnemyId
    {
        get
        {
            if (_adjustToPlayerLevel)
                FollowPlayerLevel();

            return Stage.Id;
        }
    }

    public override long RespawnTimeInSec => Stage.RespawnTimeInSec;

    private EnemyStageData Stage => _stages[Math.Min(CurrentLevel, MaxLevelUpgrade - 1)];

    protected override void OnStarted()
    {
        if (_stages.Count == 0)
            throw new InvalidOperationException("Enemy Stages Data is Null");

        base.OnStarted();
    }

    protected override void SaveProgressionState()
    {
        if (_adjustToPlayerLevel)
            FollowPlayerLevel();
        else
            State.AddEnemyProgressionLevel(Name, MaxLevelUpgrade);
    }

    private void FollowPlayerLevel()
    {
        var levels = GameCore.Instance.BattleManager.Progression;
        State.SetEnemyLevel(Name, LevelFor((float)levels.Level / levels.MaxLevel, MaxLevelUpgrade), MaxLevelUpgrade);
    }

    /// <param name="progress">The hero's level as a share of the highest one, from 0 to 1.</param>
    internal static int LevelFor(float progress, int stages) => Math.Max(0, (int)MathF.Round(Math.Clamp(progress, 0, 1) * stages) - 1);
}

[Content]
public sealed class EnemyStageData
{
    [Content(Required = true)] public string Id { get; set; } = "";
    public long RespawnTimeInSec { get; set; }
}
