using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Battle.Logic.Run;
using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.Logic.Characteristics;

/// <summary>The damage and attack speed of the hero. Decides whether a hit is normal, critical or a headshot.</summary>
public sealed class ProjectileDamageCharacteristic : BaseProjectileDamageCharacteristic
{
    private readonly Random _random;
    private readonly IHeroStats _stats;
    private readonly PlayerState _state;
    private readonly List<Func<float>> _modifiers = [];
    private float _airborn, _melee, _ranged, _ground, _weaponModifier;
    private float _attackSpeedFactor = 1;

    public ProjectileDamageCharacteristic(Random random, IHeroStats stats, PlayerState state) : base(stats.DamageBase)
    {
        (_random, _stats, _state) = (random, stats, state);
        Reset();
    }

    public event Action? AttackSpeedChange;

    /// <summary>Factor on all damage, at least 1.</summary>
    public override float DamageBonus => Math.Max(_state.DamageBonus, 1) + UltimateBonus;

    /// <summary>Seconds between two shots: less is faster.</summary>
    public float AttackSpeed => BaseAttackSpeed * _attackSpeedFactor;

    /// <summary>Seconds between two shots, without temporary boosts.</summary>
    public float BaseAttackSpeed { get; set; }

    /// <summary>Factor of temporary boosts on the time between two shots. It stays when the hero's numbers are recalculated.</summary>
    public float AttackSpeedFactor
    {
        get => _attackSpeedFactor;
        set
        {
            _attackSpeedFactor = value;
            RaiseAttackSpeedChange();
        }
    }

    public float CritChance { get; set; }
    public float CritMultiplier { get; set; }

    /// <summary>How much critical hits add to the damage of many hits, as a factor.</summary>
    public float CritFactor => 1 + Math.Clamp(CritChance, 0, 1) * (CritMultiplier - 1);

    /// <summary>Chance that the first hit on an enemy kills it. Doesn't work on bosses.</summary>
    public float HeadshotChance { get; set; }

    /// <summary>An enemy with at most this share of its health can be killed by any hit. Doesn't work on bosses.</summary>
    public float HeadshotAtDeathHp { get; set; }
    public float HeadshotAtDeathChance { get; set; }

    internal float UltimateBonus { get; set; }

    public override HitInfo GetHit(IProjectileDamageReceiver receiver, HitInfoProjectile projectile)
    {
        // One draw for all three tests, so that their chances overlap and don't add up.
        var draw = _random.NextDouble();
        var canDieAtOnce = !receiver.IsBoss;
        if (canDieAtOnce && IsMet(HeadshotAtDeathChance, draw) && receiver.Health / receiver.MaxHP <= HeadshotAtDeathHp)
            return new HitInfo(HitType.Headshot, receiver.Health);

        if (canDieAtOnce && IsMet(HeadshotChance, draw) && !receiver.IsDamageReceivedOnce)
            return new HitInfo(HitType.Headshot, receiver.Health);

        var damage = GetDamage(receiver) * DamageBonus;
        return IsMet(CritChance, draw) ? new HitInfo(HitType.Crit, CritMultiplier * damage) : new HitInfo(HitType.Normal, damage);
    }

    /// <summary>Adds a bonus in points of damage to each hit on an enemy. The function is called for every hit.</summary>
    public void AddModifier(Func<float> modifier) => _modifiers.Add(modifier);

    public void RemoveModifier(Func<float> modifier) => _modifiers.Remove(modifier);
    public void ResetModifiers() => _modifiers.Clear();

    /// <summary>Adds a bonus that the player has bought. It is saved with the run.</summary>
    public void AddDamageBonus(float value) => _state.DamageBonus = Math.Max(_state.DamageBonus, 1) + value;

    internal void RaiseAttackSpeedChange() => AttackSpeedChange?.Invoke();

    /// <summary>Sets all numbers back to the hero's stats, without an event.</summary>
    internal void Reset()
    {
        BaseDamage = CurrentDamage = _stats.DamageBase;
        BaseAttackSpeed = _stats.GetHeroAttackSpeed();
        _weaponModifier = _stats.ItemDamageModifier;
        CritChance = _stats.CritChance;
        CritMultiplier = _stats.CritMultiplier;
        HeadshotChance = _stats.HeadshotChance;
        HeadshotAtDeathChance = HeadshotAtDeathHp = 0;
        _airborn = GetKindBonus(Stat.AirbornDamage, Stat.AirbornDamageBonus);
        _melee = GetKindBonus(Stat.MeleeDamage, Stat.MeleeDamageBonus);
        _ranged = GetKindBonus(Stat.RangedDamage, Stat.RangedDamageBonus);
        _ground = GetKindBonus(Stat.GroundDamage, Stat.GroundDamageBonus);
        ResetModifiers();
    }

    private static bool IsMet(float chance, double draw) => chance != 0 && draw <= chance;

    private float GetKindBonus(Stat flat, Stat share) => _stats.GetStatValue(flat) + _stats.GetStatValueBonus(share, BaseDamage);

    private float GetDamage(IProjectileDamageReceiver receiver)
    {
        if (receiver is not IEnemy enemy)
            return CurrentDamage;

        var damage = CurrentDamage;
        foreach (var kind in enemy.Data.CommonData.Kinds)
            damage += GetBonusAgainst(kind);

        damage *= _weaponModifier;
        foreach (var modifier in _modifiers)
            damage += modifier();

        return damage;
    }

    private float GetBonusAgainst(MonsterKind kind) => kind switch
    {
        MonsterKind.Airborn => _airborn,
        MonsterKind.Melee => _melee,
        MonsterKind.Ranged => _ranged,
        MonsterKind.Ground => _ground,
        _ => 0,
    };
}
