using Embermoor.Battle.Logic.Enemies;
using Embermoor.Battle.UI.World;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies;

/// <summary>The part of an enemy's settings that its template defines.</summary>
[Content]
public sealed class EnemySettings : IEnemySettings
{
    public float KnockBackMultiplier { get; set; } = 1;
    public HealthBarType HealthBarType { get; set; }
    public bool IsBoss { get; set; }

    /// <summary>
    /// Whether the enemy has the special look of heroic enemies, which are stronger than others but no bosses. It appears shortly after the
    /// spawn.
    /// </summary>
    public bool IsHeroic { get; set; }

    /// <summary>The enemy spawns those of <see cref="DividingResultEnemiesId"/> when it dies.</summary>
    public bool IsDividing { get; set; }

    /// <summary>A summoning shot can spawn those of <see cref="DividingResultEnemiesId"/> as this enemy's minions.</summary>
    public bool IsCallMinions { get; set; }
    public bool IsHideHpBar { get; set; }

    /// <summary>Radius of the enemy's body, to whose surface the distance for targeting is measured.</summary>
    public float BodyRadius { get; set; }
    public List<string> DividingResultEnemiesId { get; set; } = [];

    IReadOnlyList<string> IEnemySettings.DividingResultEnemiesId => DividingResultEnemiesId;
}
