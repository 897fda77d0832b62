namespace Embermoor.Battle.Logic.Characters;

/// <summary>The kind of a hit. It decides how the damage number looks and which defences apply.</summary>
public enum HitType
{
    /// <summary>Damage that no fighter has dealt, such as that of an explosion.</summary>
    None = -1,
    Normal,
    Crit,

    /// <summary>Kills the enemy at once.</summary>
    Headshot,
    Poison,
    Fire,
    Bolt,

    /// <summary>A dodged hit without damage.</summary>
    Miss,

    /// <summary>By a shot of the status effect <see cref="ActiveEffects.ActiveEffectKind.HolyTouch"/>.</summary>
    HolyTouch,

    /// <summary>By a projectile on its way back to the shooter.</summary>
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
