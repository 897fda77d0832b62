namespace Embermoor.Battle.Logic.Run;

/// <summary>The saved state of a run's hero.</summary>
public sealed class PlayerState(float health)
{
    public int LifesCount { get; set; } = 1;
    public float Health { get; set; } = health;
    public bool IsRising { get; set; }

    /// <summary>
    /// Factor on the hero's maximum health, from bought bonuses only. Below 1 it counts as 1, as does <see cref="DamageBonus"/>.
    /// </summary>
    public float HealthBonus { get; set; } = 1;
    public float HeathRegeneration { get; set; }
    public float DamageReduce { get; set; }
    public float DamageBonus { get; set; }
    public float HeadShotChance { get; set; }
    public float MoveSpeed { get; set; }
}
