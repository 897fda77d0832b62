using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Battle.Logic.Pets;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Balance;
using Embermoor.Engine;
using Embermoor.Meta.Consumables;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;
using Newtonsoft.Json;

namespace Game.Tests.Battle;

/// <summary>A hero with the player's whole profile behind it, and enemies. The run around them is as small as a fight needs.</summary>
public sealed class Fight : IBattleRun, IAppliedActiveEffectCharacteristicHolder, IDisposable
{
    private readonly HeadlessCore _core = new();
    private readonly HeadlessHost _host = new();


    public Fight() => Begin(PlayerCharacter.CreateState(Get<CharacteristicsManager>()));

    public event Action? StageCompleted;

    public Random Random { get; } = new(1);
    public CheatManager CheatManager { get; } = new();
    public ProjectilesSystem ProjectilesSystem { get; private set; } = null!;
    public AppliedActiveEffectCharacteristic AppliedEffectCharacteristic { get; private set; } = new();

    public PetsSystem Pets { get; private set; } = null!;
    public PlayerState State { get; private set; } = null!;
    public PlayerCharacter Hero { get; private set; } = null!;
    public HeldAbilities Abilities { get; private set; } = null!;
    public EventManager Events => _core.Events;
    public CommonData Definitions => Get<DefsManager>().CommonData;

    public T Get<T>() where T : class => _core.Get<T>();
    public AbilityData GetAbility(string id) => Definitions.Abilities.Single(ability => ability.ID == id);
    public void Gain(string ability) => Abilities.Gain(GetAbility(ability));
    public void CompleteStage() => StageCompleted?.Invoke();

    public Enemy AddEnemy(float health = 100, string id = "wolf", float shot = 10, MobsResistsParams? resists = null, bool isBoss = false)
    {
        var stage = new MonsterStageData { ID = id, MaxHP = health, ProjectileDamage = shot, CollisionDamage = shot };
        var none = new MobsResistsParams(new Dictionary<string, float>(), new Dictionary<string, float>());
        var data = new EnemyData(Definitions.Enemies[id], stage, 1);
        var enemy = new Enemy(data, new EnemySettings(isBoss), resists ?? none, this, Get<ActiveEffectsManager>());
        StatusClock.Follow(enemy);
        return enemy;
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
    public void SaveAndReopen()
    {
        var picks = Abilities.Of(AbilitySource.Run).Select(ability => ability.Data.ID).ToList();
        var state = JsonConvert.DeserializeObject<PlayerState>(JsonConvert.SerializeObject(State))!;
        End();
        _core.SaveAndReopen();
        Begin(state, picks);
    }

    public void Dispose()
    {
        End();
        _host.Dispose();
        _core.Dispose();
    }

    /// <summary>Another hero with the same profile and record, built from nothing.</summary>
    public (PlayerCharacter Hero, HeldAbilities Abilities) BuildHero(PlayerState state, IEnumerable<string> picks)
    {
        var hero = new PlayerCharacter(
            this, state, new Random(1), Get<CharacteristicsManager>(), _core.Events, Get<EquipmentManager>(), Get<ActiveEffectsManager>(),
            Get<ConsumablesStateManager>(), Get<CurrencyManager>());
        var abilities = new HeldAbilities(hero, this, Pets);
        abilities.Replace((AbilitySource.Hero, OfHero()), (AbilitySource.Items, OfItems()), (AbilitySource.Run, picks.Select(GetAbility)));
        return (hero, abilities);
    }

    private void Begin(PlayerState state, IEnumerable<string>? picks = null)
    {
        ProjectilesSystem = new ProjectilesSystem(CheatManager);
        Pets = new PetsSystem(this, Get<EquipmentManager>(), Get<CharacteristicsManager>());
        State = state;
        (Hero, Abilities) = BuildHero(state, picks ?? []);
        StatusClock.Follow(Hero);
        Hero.RestartRunning();
        Get<EquipmentManager>().ItemChanged += UpdateStatsAndAbilities;
    }

    private void End()
    {
        Get<EquipmentManager>().ItemChanged -= UpdateStatsAndAbilities;
        Abilities.Dispose();
        Hero.Dispose();
        Pets.Dispose();
    }

    private void UpdateStatsAndAbilities() => Abilities.Replace((AbilitySource.Hero, OfHero()), (AbilitySource.Items, OfItems()));

    private IEnumerable<AbilityData> OfHero() => [GetAbility(Get<HeroesManager>().GetCurrentCharacterDefaultAbilityId())];

    private IEnumerable<AbilityData> OfItems() => Get<EquipmentManager>().GetEquipedItems().Values
        .Where(item => item.Data.Kind is not (EquipmentType.Amulet or EquipmentType.Trophy))
        .SelectMany(item => item.Data.Ability.Values).Select(GetAbility);

    private sealed record EnemySettings(bool IsBoss) : IEnemySettings
    {
        public bool IsDividing => false;
        public bool IsCallMinions => false;
        public bool IsHideHpBar => false;
        public IReadOnlyList<string> DividingResultEnemiesId => [];
        public float BodyRadius => 0.5f;
    }
}
