using Embermoor.Battle.Effects.Status;
using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Chapters;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Balance;
using Embermoor.Engine;
using Embermoor.Meta.Consumables;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Spawning;
using Embermoor.Resources.Tables;

namespace Game.Tests.Battle;

/// <summary>A run without a window, just begun. Time passes when a test says so.</summary>
public sealed class Fight : IDisposable
{
    private readonly HeadlessCore _core;
    private readonly HeadlessHost _host = new();
    private readonly Dictionary<ICharacter, Fighter> _views = [];

    /// <param name="definitions">Replaces keys of the game's own definitions.</param>
    public Fight(string definitions = "{}")
    {
        _core = new HeadlessCore(definitions);
        var assets = new BattleAssetItemsSpawnFactory(Content.Load<BattleCommonResources>("BattleCommonResources")!);
        DamageEffectMetaController.Instance.Looks = Content.Load<StatusLooks>("StatusLooks")!;
        DamageEffectMetaController.Instance.Initialize(
            new IdentifiablePoolTable<BattleAssetItem>(assets, default, capacity: -1), Events, Run);
        Run.StartNewBattleAsync("chapter_1", ChapterKind.Normal);
        BindView();
    }

    public BattleManager Run => Get<BattleManager>();
    public PlayerCharacter Hero => Run.Player;
    public AbilitySystem Abilities => Run.AbilitySystem;
    public PlayerState State => Run.State.PlayerState!;
    public EventManager Events => _core.Events;
    public CommonData Definitions => Get<DefsManager>().CommonData;

    public T Get<T>() where T : class => _core.Get<T>();

    /// <summary>Who is there stands on the field as well.</summary>
    public Fighter ViewOf(ICharacter character) => _views[character];

    public void Gain(string ability) => Abilities.Gain(ability);

    /// <summary>An enemy as the chapter knows it.</summary>
    public Enemy Spawn(string id, EnemySettings? settings = null, float multiplier = 1) =>
        Show((Enemy)Run.EnemyFactory.CreateEnemy(id, settings ?? new EnemySettings(), multiplier));

    /// <summary>An enemy with numbers of its own, for which nobody pays.</summary>
    public Enemy AddEnemy(float health = 100, string id = "wolf", float shot = 10, MobsResistsParams? resists = null, bool isBoss = false)
    {
        var stage = new MonsterStageData { ID = id, MaxHP = health, ProjectileDamage = shot, CollisionDamage = shot };
        var none = new MobsResistsParams(new Dictionary<string, float>(), new Dictionary<string, float>());
        var data = new EnemyData(Definitions.Enemies[id], stage, 1);
        return Show(new Enemy(data, new EnemySettings(isBoss), resists ?? none, Run, Get<ActiveEffectsManager>()));
    }

    public void Shoot(IProjectileDamageReceiver at, ProjectileType type = ProjectileType.Main)
    {
        var shot = Hero.GetProjectile(type);
        shot.ApplyProjectileDamage(at, new HitInfoProjectile(default, default, shot));
        shot.ReturnToPool();
    }

    /// <summary>Lets time pass for the fight and for the profile.</summary>
    public void Pass(double seconds)
    {
        _host.RunSeconds(seconds);
        _core.Pass(TimeSpan.FromSeconds(seconds));
    }

    public EquipmentItemInfo AddItem(string id)
    {
        var inventory = Get<InventoryManager>();
        return inventory.CreateEquipmentItemInfo(inventory.AddEquipment(Definitions.Equipment[id], level: 1));
    }

    public void Wear(EquipmentItemInfo item, EquipmentPlace place)
    {
        Get<EquipmentManager>().Unequip(place);
        Get<EquipmentManager>().Equip(item, place);
    }

    public void Drink(string potion)
    {
        var potions = Get<ConsumablesStateManager>();
        potions.Add(potion);
        potions.Use(potions.GetUnEquippedItemInfosList().First(item => item.Data.ID == potion).State.UniqueID);
    }

    /// <summary>Ends the game and starts it again with the saved run.</summary>
    public void SaveAndReopen(string? definitions = null)
    {
        _core.SaveAndReopen(definitions: definitions);
        Restore();
    }

    /// <summary>As if the game had been killed.</summary>
    public void Reopen()
    {
        _core.Reopen();
        Restore();
    }

    public void Dispose()
    {
        _core.Dispose();
        _host.Dispose();
    }

    private T Show<T>(T character) where T : ICharacter
    {
        _views.Add(character, Fighter.Show(character));
        return character;
    }

    private void Restore()
    {
        Run.RestoreSessionAsync(null);
        BindView();
    }

    private void BindView()
    {
        Show(Hero);
        Abilities.RestartRunning();
    }
}

public sealed record EnemySettings(bool IsBoss = false, bool IsDividing = false) : IEnemySettings
{
    public bool IsCallMinions => false;
    public bool IsHideHpBar => false;
    public IReadOnlyList<string> DividingResultEnemiesId => [];
    public float BodyRadius => 0.5f;
}
