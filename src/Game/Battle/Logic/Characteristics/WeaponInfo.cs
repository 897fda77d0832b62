using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.Logic.Characteristics;

/// <summary>
/// The number, directions, bounces and other properties of a weapon's shots. A shot keeps the object with which it was fired.
/// </summary>
public sealed class WeaponInfo
{
    private readonly List<EffectParams> _activeEffects = [];

    public WeaponInfo() { }

    public WeaponInfo(IHeroStats stats)
    {
        KnockBackDistance = stats.KnockBackDistance;
        CanReturn = stats.IsReturnableWeapon;
        WeaponType = stats.WeaponType;
        WeaponId = stats.WeaponId;
    }

    public WeaponType WeaponType { get; init; }
    public string? WeaponId { get; init; }
    public float KnockBackDistance { get; init; }

    /// <summary>Number of shots fired one after another.</summary>
    public int ArrowSequenceLength { get; set; } = 1;

    /// <summary>Share of damage that shots lose because the weapon fires several one after another.</summary>
    public float SequenceMultiplier { get; set; }

    public int FrontArrowCount { get; set; } = 1;

    /// <summary>Share of damage that projectiles to the front lose because abilities add more of them.</summary>
    public float AdditionalArrowMultiplier { get; set; }

    /// <summary>The damage factor of a main shot, lowered by abilities that add shots.</summary>
    public float MainShotMultiplier => (1 - AdditionalArrowMultiplier) * SideShotMultiplier;

    /// <summary>The damage factor of all other shots, such as those in a shotgun's fan.</summary>
    public float SideShotMultiplier => 1 - SequenceMultiplier;

    public int DiagonalArrowsCount { get; set; }
    public int SideArrowsCount { get; set; }
    public int RearArrowsCount { get; set; }

    /// <summary>Number of projectiles on each side of the middle one.</summary>
    public int ShotgunShotsCount { get; set; }
    public float ShotgunShotsAngle { get; set; }

    public bool IsBouncing { get; set; }
    public int BounceCount { get; set; }

    /// <summary>Share of damage that is left after each bounce.</summary>
    public float BounceMultiplier { get; set; } = 1;

    public bool IsRicocheting { get; set; }

    /// <summary>How many enemies a shot can hit when it jumps from one to the next, including the first.</summary>
    public int RicochetCount { get; set; }

    /// <summary>Share of damage that a shot loses with each jump to another enemy.</summary>
    public float RicochetMultiplier { get; set; }

    public bool IsPiercing { get; set; }

    /// <summary>How many enemies a shot can hit when it flies through them, including the first.</summary>
    public int PiercingCount { get; set; }

    /// <summary>Share of damage that a shot loses with each enemy that it flies through.</summary>
    public float PiercingMultiplier { get; set; }

    public bool CanReturn { get; init; }

    /// <summary>Share of damage that a returning projectile has.</summary>
    public float ReturnMultiplier { get; set; } = 0.3f;

    /// <summary>The status effects that the weapon's shots put on their targets.</summary>
    public IReadOnlyList<EffectParams> ActiveEffects => _activeEffects;

    public void AddEffectData(string abilityId, string activeEffect) => _activeEffects.Add(new EffectParams(abilityId, activeEffect));

    public void RemoveEffectData(string abilityId, string activeEffect) => _activeEffects.Remove(new EffectParams(abilityId, activeEffect));
}

/// <summary>A status effect, and the ability it comes from.</summary>
public readonly record struct EffectParams(string AbilityId, string Effect);

/// <summary>Holds the weapon that the next shot is fired with.</summary>
public sealed class WeaponCharacteristic(WeaponInfo info)
{
    public WeaponInfo Info { get; internal set; } = info;

    public void AddActiveEffect(string abilityId, string activeEffect) => Info.AddEffectData(abilityId, activeEffect);
    public void RemoveActiveEffect(string abilityId, string activeEffect) => Info.RemoveEffectData(abilityId, activeEffect);
}
