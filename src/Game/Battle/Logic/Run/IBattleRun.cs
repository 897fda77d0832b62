using Embermoor.Battle.Logic.Projectiles;

namespace Embermoor.Battle.Logic.Run;

/// <summary>The parts of a run that its fighters use.</summary>
public interface IBattleRun
{
    event Action? StageLoaded;

    /// <summary>Raised by the cheat that completes a stage. Afterwards only collisions hurt the hero, until a chapter is loaded.</summary>
    event Action? StageCompleted;

    /// <summary>The game time of the latest arrival in a chapter.</summary>
    double StageLoadedAt { get; }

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
