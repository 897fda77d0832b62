using Embermoor.Core.Balance;

namespace Embermoor.Battle.Logic.Enemies;

public enum MonsterKind { Melee, Ranged, Airborn, Ground, Trap }

/// <summary>What a kind of enemy is in every chapter.</summary>
public sealed class EnemyCommonData : Entity
{
    /// <summary>Two different ones: equal ones would count a bonus twice.</summary>
    public required MonsterKind[] Kinds { get; init; }
    public float Speed { get; init; }

    /// <summary>They give its resistances and weaknesses.</summary>
    public string[] Tags { get; init; } = [];

    /// <summary>Its deaths are reported one by one.</summary>
    public bool MonsterKilledEventRequired { get; init; }
}

/// <summary>One enemy's numbers in a run.</summary>
/// <param name="multiplier">The strength that its place gives it.</param>
public sealed class EnemyData(EnemyCommonData commonData, MonsterStageData stageData, float multiplier)
{
    public EnemyCommonData CommonData => commonData;
    public MonsterStageData StageData => stageData;
    public float MaxHp => stageData.MaxHP * multiplier;
    public float ProjectileDamage => stageData.ProjectileDamage * multiplier;
    public float CollisionDamage => stageData.CollisionDamage * multiplier;
}

/// <summary>What a figure's template says about the fighter.</summary>
public interface IEnemySettings
{
    bool IsBoss { get; }

    /// <summary>Splits into others instead of leaving loot.</summary>
    bool IsDividing { get; }
    bool IsCallMinions { get; }
    bool IsHideHpBar { get; }
    IReadOnlyList<string> DividingResultEnemiesId { get; }
    float BodyRadius { get; }
}
