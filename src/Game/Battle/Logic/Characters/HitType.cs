namespace Embermoor.Battle.Logic.Characters;

/// <summary>The kind of a hit. It decides how the damage number looks and which defences apply.</summary>
public enum HitType
{
    /// <summary>Damage that no fighter has dealt, such as that of an explosion.</summary>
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
    /// <summary>Whether the damage comes in ticks, which are too frequent for hit animations and effects.</summary>
    public static bool IsPeriodicalDamage(this HitType hitType) => hitType is HitType.Poison or HitType.Fire;

    /// <summary>Whether the damage ignores armour and shields.</summary>
    public static bool IsElemental(this HitType hitType) =>
        hitType is HitType.Poison or HitType.Fire or HitType.Bolt or HitType.Ice;
}
