namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>The kinds of status effects. The numbers never change, because definitions and saves may contain them.</summary>
public enum ActiveEffectKind
{
    Fire = 0,
    Bolt = 1,
    Poison = 2,
    Ice = 3,

    /// <summary>A hit that no status effect dealt.</summary>
    Empty = 4,
    DamageDefence = 5,
    DeathBomb = 6,
    DeathNova = 7,
    HolyTouch = 8,
    DamageDefenceSingle = 9,
    ChillBlast = 10,
    SummonShadowClone = 11,
    SlowProjectile = 12,
    SummonOneEyeBat = 13,
    AttackSpeedOnStart = 14,
    MovementFreezeAoE = 15,
    BoltAoE = 16,
    PoisonAoE = 17,
    FireAoE = 18,
    Blood = 23,
    Resistance = 24,
}
