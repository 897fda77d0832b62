using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.Logic.Characteristics;

/// <summary>How a weapon's shots fly, multiply and weaken. A shot keeps the one it was fired with.</summary>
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

    /// <summary>Shots one after another.</summary>
    public int ArrowSequenceLength { get; set; } = 1;

    /// <summary>The share of damage lost for them, like the other multipliers unless they say otherwise.</summary>
    public float SequenceMultiplier { get; set; }

    public int FrontArrowCount { get; set; } = 1;
    public float AdditionalArrowMultiplier { get; set; }

    /// <summary>The share of damage that a main shot keeps beside its additional shots.</summary>
    public float MainShotMultiplier => (1 - AdditionalArrowMultiplier) * (1 - SequenceMultiplier);

    public int DiagonalArrowsCount { get; set; }
    public int SideArrowsCount { get; set; }
    public int RearArrowsCount { get; set; }

    /// <summary>On each side of the middle one.</summary>
    public int ShotgunShotsCount { get; set; }
    public float ShotgunShotsAngle { get; set; }

    public bool IsBouncing { get; set; }
    public int BounceCount { get; set; }

    /// <summary>The share of damage kept.</summary>
    public float BounceMultiplier { get; set; } = 1;

    public bool IsRicocheting { get; set; }
    public int RicochetCount { get; set; }
    public float RicochetMultiplier { get; set; }

    public bool IsPiercing { get; set; }
    public int PiercingCount { get; set; }
    public float PiercingMultiplier { get; set; }

    public bool CanReturn { get; init; }

    /// <summary>The share of damage kept.</summary>
    public float ReturnMultiplier { get; set; } = 0.3f;

    /// <summary>What its shots put on whom they hit.</summary>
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
