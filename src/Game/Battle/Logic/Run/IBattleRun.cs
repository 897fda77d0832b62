using Embermoor.Battle.Logic.Projectiles;

namespace Embermoor.Battle.Logic.Run;

/// <summary>What fighters need of the run they are in.</summary>
public interface IBattleRun
{
    /// <summary>Raised when a stage is completed. Until the next one is loaded, only collisions hurt the hero.</summary>
    event Action? StageCompleted;

    /// <summary>Seeded by the run.</summary>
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
