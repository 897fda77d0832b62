using Embermoor.Core.Balance;

namespace Embermoor.Battle.Logic.Enemies;

public enum MonsterKind { Melee, Ranged, Airborn, Ground, Trap }

/// <summary>The properties of a kind of enemy that are the same in every chapter.</summary>
public sealed class EnemyCommonData : Entity
{
    /// <summary>
    /// The two kinds to which the enemy belongs. They must differ, or the hero's bonus against that kind would count twice.
    /// </summary>
    public required MonsterKind[] Kinds { get; init; }
    public float Speed { get; init; }

    /// <summary>Tags such as "bog" or "beast", which give the enemy its resistances and weaknesses.</summary>
    public string[] Tags { get; init; } = [];

    /// <summary>Whether each death of this enemy is reported to analytics.</summary>
    public bool MonsterKilledEventRequired { get; init; }
}

/// <summary>The stats of an enemy in a run, calculated from its definitions.</summary>
/// <param name="multiplier">Factor for health and damage, which depends on where the enemy spawns.</param>
public sealed class EnemyData(EnemyCommonData commonData, MonsterStageData stageData, float multiplier)
{
    public EnemyCommonData CommonData => commonData;
    public MonsterStageData StageData => stageData;
    public float Multiplier => multiplier;
    public float MaxHp => stageData.MaxHP * multiplier;
    public float ProjectileDamage => stageData.ProjectileDamage * multiplier;
    public float CollisionDamage => stageData.CollisionDamage * multiplier;
}

/// <summary>The part of an enemy's settings that its template defines.</summary>
public interface IEnemySettings
{
    bool IsBoss { get; }

    /// <summary>Whether the enemy splits into others at its death instead of leaving loot.</summary>
    bool IsDividing { get; }
    bool IsCallMinions { get; }
    bool IsHideHpBar { get; }
    IReadOnlyList<string> DividingResultEnemiesId { get; }
    float BodyRadius { get; }
}
