namespace Embermoor.Battle.Logic.Effects;

/// <summary>The kinds of effects that abilities can have. Definitions contain the numbers or the names.</summary>
public enum EffectKind
{
    AddDamage = 0,
    Heal = 1,
    HealHpBoost = 2,
    IncreaseHeal = 3,
    IncreaseMaxHp = 4,
    DecreaseMaxHp = 5,
    CritMaster = 6,
    Headshot = 7,
    ExtraLife = 8,
    Rage = 9,
    AddAttackSpeed = 10,

    /// <summary>More experience from all loot.</summary>
    Smart = 11,
    Vampire = 12,

    /// <summary>Orbs or blades circle the hero and hurt enemies.</summary>
    Activator = 13,
    BouncyWall = 14,
    FrontArrow = 15,
    Multishot = 16,
    Ricochet = 17,
    PiercingShot = 18,
    DiagonalArrows = 19,
    SideArrows = 20,
    RearArrow = 21,

    /// <summary>Shots carry a status effect.</summary>
    WeaponEffectActivator = 22,

    /// <summary>A status effect on the holder itself.</summary>
    InstantEffectActivator = 23,

    /// <summary>The hero can walk through one kind of obstacle.</summary>
    EnvironmentEffect = 24,

    /// <summary>Takes away the health that is above the maximum.</summary>
    Damage = 25,
    DamageOnReturn = 26,

    /// <summary>Any hit may kill an enemy who has little health left.</summary>
    HeadshotAtDeath = 27,
    DodgeMaster = 28,
    ShotgunShot = 29,

    /// <summary>A tarot card strengthens another ability.</summary>
    EffectBaff = 30,
    Resistance = 31,
    ConsumableDamage = 32,
}

/// <summary>When an effect acts on the hero.</summary>
public enum EffectSort
{
    /// <summary>Changes the hero's stats, which are calculated anew whenever a source changes.</summary>
    Number,

    /// <summary>Starts when the ability is gained and stops when it is lost.</summary>
    Running,

    /// <summary>Acts when the ability is picked, never again.</summary>
    Once,
}

public static class EffectKindExtensions
{
    public static EffectSort Sort(this EffectKind kind) => kind switch
    {
        EffectKind.Heal or EffectKind.Activator or EffectKind.InstantEffectActivator => EffectSort.Running,
        EffectKind.HealHpBoost or EffectKind.ExtraLife or EffectKind.Damage => EffectSort.Once,
        _ => EffectSort.Number,
    };
}
