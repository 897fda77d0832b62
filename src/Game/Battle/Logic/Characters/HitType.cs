namespace Embermoor.Battle.Logic.Characters;

/// <summary>What kind of hit a number over a fighter's head tells of.</summary>
public enum HitType
{
    /// <summary>An explosion or a plain change of health: no fighter hit.</summary>
    None = -1,
    Normal,
    Crit,
    Headshot,
    Poison,
    Fire,
    Bolt,
    Miss,
    HolyTouch,
    NormalReturning,
    Collision,

    /// <summary>By a summoned ally.</summary>
    Ability,
    Ice,
}

public static class HitTypeUtils
{
    /// <summary>Ticks too often for hit animations and effects.</summary>
    public static bool IsPeriodicalDamage(this HitType hitType) => hitType is HitType.Poison or HitType.Fire;

    /// <summary>Goes through armour and shields.</summary>
    public static bool IsElemental(this HitType hitType) =>
        hitType is HitType.Poison or HitType.Fire or HitType.Bolt or HitType.Ice;
}
