using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.Logic.Upgrades;
using Embermoor.Meta.Consumables;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;

namespace Embermoor.Battle.Logic.Characters;

/// <summary>The hero of one run. Other files tell how its numbers are built, and how it applies status effects.</summary>
public sealed partial class PlayerCharacter : Character, IEffectApplier, IPlayerResistible, ICollisionDamageReceiver,
    IHealthCharacteristicHolder, IProjectileDamageCharacteristicHolder, IWeaponCharacteristicHolder, IActiveEffectsCharacteristicHolder,
    IAppliedActiveEffectCharacteristicHolder, IBuffCharacteristicHolder, IExperienceCharacteristicHolder, IEnvironmentalCharacteristicHolder
{
    private readonly IHeroStats _stats;
    private readonly EventManager _events;
    private readonly EquipmentManager _equipment;
    private readonly ActiveEffectsManager _activeEffects;
    private readonly ConsumablesStateManager _consumables;
    private readonly CurrencyManager _currencies;

    /// <param name="state">Changed in place, and saved with the run.</param>
    /// <param name="damageRandom">Decides about critical hits and headshots.</param>
    public PlayerCharacter(
        IBattleRun run, PlayerState state, Random damageRandom, IHeroStats stats, EventManager events, EquipmentManager equipment,
        ActiveEffectsManager activeEffects, ConsumablesStateManager consumables, CurrencyManager currencies) : base(run)
    {
        (_stats, _events, _equipment) = (stats, events, equipment);
        (_activeEffects, _consumables, _currencies) = (activeEffects, consumables, currencies);
        HealthCharacteristic = new HealthCharacteristic(state, run.Random, run.CheatManager, stats);
        ProjectileDamageCharacteristic = new ProjectileDamageCharacteristic(damageRandom, stats, state);
        WeaponCharacteristic = new WeaponCharacteristic(new WeaponInfo(stats));
        BuildNumbers();
        RememberNumbers();

        run.StageCompleted += OnStageCompleted;
        consumables.OnUsed += OnConsumableChanged;
        consumables.OnTimeExpired += OnConsumableChanged;
        events.SubscribeTo<StatsUpgradedEvent>(OnStatUpgraded);
        AppliedEffectCharacteristic.EffectAdded += StartOwnEffect;
        AppliedEffectCharacteristic.EffectRemoved += EndOwnEffect;
        BuffCharacteristic.BuffAdded += OnBuffAdded;
    }

    /// <summary>Raised after a level-up, when the player has chosen his ability.</summary>
    public event Action? LevelUp;

    /// <summary>The numbers were built anew: after a change of items, stats, talents, potions or abilities.</summary>
    public event Action? Recalculated;

    public HealthCharacteristic HealthCharacteristic { get; }
    public ProjectileDamageCharacteristic ProjectileDamageCharacteristic { get; }
    public WeaponCharacteristic WeaponCharacteristic { get; }
    public ActiveEffectsCharacteristic ActiveEffectCharacteristic { get; } = new();
    public AppliedActiveEffectCharacteristic AppliedEffectCharacteristic { get; } = new();
    public BuffCharacteristic BuffCharacteristic { get; } = new();
    public ExperienceCharacteristic ExperienceCharacteristic { get; } = new();
    public EnvironmentInteractionCharacteristic EnvironmentInteractionCharacteristic { get; } = new();

    public override BaseHealthCharacteristic BaseHealthCharacteristic => HealthCharacteristic;
    public override BaseProjectileDamageCharacteristic BaseProjectileCharacteristic => ProjectileDamageCharacteristic;
    public float SmartLevel => ExperienceCharacteristic.SmartLevel;

    /// <summary>Seconds between two shots.</summary>
    public float AttackSpeed => ProjectileDamageCharacteristic.AttackSpeed;

    public static PlayerState CreateState(IHeroStats stats) =>
        new(stats.HpBase) { HeathRegeneration = stats.GetStatValue(Stat.HealthRegeneration) };

    public override IProjectile GetProjectile() => GetProjectile(ProjectileType.Main);

    public IProjectile GetProjectile(ProjectileType type) => Run.ProjectilesSystem.GetProjectile(
        this, this, WeaponCharacteristic.Info, ProjectileDamageCharacteristic, HealthCharacteristic, type);

    void ICollisionDamageReceiver.Hit(HitInfo hitInfo) => TakeDamage(GetTouchDamage(hitInfo), hitInfo);

    /// <summary>How much health a blow of this monster takes from the hero: its touch or its shot, whichever is harder.</summary>
    /// <param name="multiplier">Factor for its damage, which depends on where it spawns.</param>
    public float GetLoss(MonsterStageData monster, float multiplier)
    {
        var touch = new HitInfo(HitType.Collision, monster.CollisionDamage * multiplier);
        var shot = new HitInfo(HitType.Normal, monster.ProjectileDamage * multiplier);
        return Math.Max(1, Math.Max(Resist(GetTouchDamage(touch), touch), GetDamage(shot)) - HealthCharacteristic.DamageReduce);
    }

    public void CollectHealingHeart() => HealthCharacteristic.ApplyHealEffect();
    public void ReturnToBaseHeal() => HealthCharacteristic.ApplyHomeHealEffect();

    public void OnLevelUp()
    {
        HealthCharacteristic.ApplyHeal(_stats.InspireTalent);
        LevelUp?.Invoke();
    }

    public void OnStageLoaded()
    {
        HealthCharacteristic.IsDamageEnabled = true;
        foreach (var buff in BuffCharacteristic.Buffs)
            ReportTaroCard(buff);
    }

    public override void Dispose()
    {
        Run.StageCompleted -= OnStageCompleted;
        _consumables.OnUsed -= OnConsumableChanged;
        _consumables.OnTimeExpired -= OnConsumableChanged;
        _events.UnSubscribeFrom<StatsUpgradedEvent>(OnStatUpgraded);
        base.Dispose();
    }

    protected override float GetDamage(in HitInfo hitInfo)
    {
        var armour = hitInfo.Kind.IsElemental() ? 0 : _projectileResistance;

        // Rounds to four decimals first, or the imprecision of binary fractions would turn 7 into 8.
        var damage = Math.Ceiling(Math.Round(hitInfo.Damage * (1 - (double)armour), 4));
        return Resist(Math.Max((float)damage, 1), hitInfo);
    }

    private float GetTouchDamage(in HitInfo hitInfo)
    {
        var damage = (1 - _contactResistance) * MathF.Ceiling(hitInfo.Damage - _contactBlock);
        return damage < 0 ? 1 : damage;
    }

    private void TakeDamage(float damage, in HitInfo hitInfo) =>
        HealthCharacteristic.ApplyDamage(Resist(damage, hitInfo), hitInfo.Kind, hitInfo);

    private float Resist(float damage, in HitInfo hitInfo)
    {
        var key = hitInfo.ActiveEffectKind == ActiveEffectKind.Empty
            ? MobsResistsParams.Physical
            : _activeEffects.GetIdByKind(hitInfo.ActiveEffectKind);
        return damage - damage * _resists.GetValueOrDefault(key);
    }

    private void OnStageCompleted()
    {
        IsDamageReceivedOnce = false;
        HealthCharacteristic.IsDamageEnabled = false;
    }
}
