namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>The kinds of status effects. The numbers never change, because definitions and saves may contain them.</summary>
public enum ActiveEffectKind
{
    Fire = 0,
    Bolt = 1,
    Poison = 2,
    Ice = 3,

    /// <summary>No status effect. Marks hits that come from something else, such as a shot.</summary>
    Empty = 4,

    /// <summary>A shield that returns after a pause.</summary>
    DamageDefence = 5,

    /// <summary>The fighter explodes when it dies.</summary>
    DeathBomb = 6,

    /// <summary>The fighter fires shots at others when it dies.</summary>
    DeathNova = 7,

    /// <summary>The fighter fires shots at others when it is hit.</summary>
    HolyTouch = 8,

    /// <summary>The shield that protects the hero once after his revival.</summary>
    DamageDefenceSingle = 9,

    /// <summary>The fighter freezes others around when it dies.</summary>
    ChillBlast = 10,
    SummonShadowClone = 11,
    SlowProjectile = 12,
    SummonOneEyeBat = 13,
    AttackSpeedOnStart = 14,

    /// <summary>Hurts and slows all enemies near the hero.</summary>
    MovementFreezeAoE = 15,
    BoltAoE = 16,
    PoisonAoE = 17,
    FireAoE = 18,
    Blood = 23,
    Resistance = 24,
}
