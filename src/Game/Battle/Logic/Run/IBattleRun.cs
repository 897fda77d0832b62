using Embermoor.Battle.Logic.Projectiles;

namespace Embermoor.Battle.Logic.Run;

/// <summary>The parts of a run that its fighters use.</summary>
public interface IBattleRun
{
    /// <summary>Raised when a stage is completed. Until the next one is loaded, only collisions hurt the hero.</summary>
    event Action? StageCompleted;

    /// <summary>Random numbers from the run's seed.</summary>
    Random Random { get; }
    ProjectilesSystem ProjectilesSystem { get; }
    CheatManager CheatManager { get; }
}

/// <summary>Switches of the developer menu.</summary>
public sealed class CheatManager
{
    public bool IsImmortal { get; set; }
    public bool IsMaxDamage { get; set; }
}
