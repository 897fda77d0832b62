using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Chapters;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Battle.Logic.Pets;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Battle.Logic.Upgrades;
using Embermoor.Battle.Logic.Visitors;
using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Meta.Consumables;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Engineer;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Meta.Talents;

namespace Embermoor.Battle.Logic.Run;

/// <summary>
/// The run: the hero's whole progress, from the first start of the game on, restored at each later start. Owns the hero, his enemies and
/// all offers of abilities. Other files hold the abilities, rewards and visitors.
/// </summary>
public sealed partial class BattleManager(
    IStateProvider state, ILog log, EventManager eventManager, CommonData definitions, ProgressionData levels, AbilitiesManager abilities,
    ChaptersManager chapters,
    ActiveEffectsManager activeEffects, MobsResistancesManager resistances, CharacteristicsManager characteristics,
    EquipmentManager equipment, ItemsManager items, LootSystem loot, ConsumablesStateManager consumables, CurrencyManager currencies,
    HeroesManager heroes, TalentManager talents, EngineerManager engineer, TimeTool time, RandomSource random,
    LazyDependency<ITutorialManager> tutorial)
    : StateManager<BattleManagerState>(state, log, eventManager), IBattleRun, ICurrentRun
{
    private const string ShieldAfterRise = "damage_defence_single_use";

    /// <summary>
    /// Difference between the random seeds of two hero levels. A large prime, since neighbouring seeds give related random numbers.
    /// </summary>
    private const int LevelSeedStep = 486_187_739;

    private bool _hasInitBattle;

    /// <summary>Raised when the hero's level has risen. The argument is the new level.</summary>
    public event Action<int>? LevelUp;
    public event Action? StageLoaded;
    public event Action? StageCompleted;

    public BattleManagerState State => _state;
    public bool HasSavedSession => _state.HasSavedSession;
    public bool CanRestoreSession => HasSavedSession && _state.PlayerState is { } hero && (hero.Health > 0 || hero.IsRising);

    /// <summary>
    /// Id of the chapter in which the run began; empty before the first run. The hero is in <see cref="ChaptersManager.CurrentChapter"/>.
    /// </summary>
    public string CurrentChapterId => HasSavedSession ? _state.ChapterId ?? "" : "";

    public BattleData ActualBattleData => chapters.GenerateBattleData(_state.ChapterId!);

    /// <summary>
    /// Always 0, since the open world isn't divided into stages. The stages that <see cref="Visits"/> numbers are visits.
    /// </summary>
    public int CurrentStage => 0;

    /// <summary>Always 0: a boss's health bar reads the boss's own health.</summary>
    public int GetBossTotalHealth => 0;

    public bool IsChapterLoaded { get; private set; }
    public double StageLoadedAt { get; set; } = double.NegativeInfinity;

    /// <summary>Whether the hero arrives for the first time, which he does by falling from the sky.</summary>
    public bool HasSpawnOnEntry => !HasSavedSession || _state.ProgressionState is not { Level: > 1 };

    public CheatManager CheatManager { get; } = new();

    // All properties below are set when a run is started or restored, and replaced at the next start.
    public Random Random { get; private set; } = null!;
    public Progression Progression { get; private set; } = null!;
    public ProjectilesSystem ProjectilesSystem { get; private set; } = null!;
    public PlayerCharacter Player { get; private set; } = null!;
    public PetsSystem PetsSystem { get; private set; } = null!;
    public EnemyFactory EnemyFactory { get; private set; } = null!;
    public AbilitySystem AbilitySystem { get; private set; } = null!;
    public BattleCurrencySystem CurrencySystem { get; private set; } = null!;
    public IInventorySystem InventorySystem { get; private set; } = null!;
    public NpcControlSystem NpcControl { get; private set; } = null!;
    public LootSystem LootSystem => loot;

    int ICurrentRun.HeroLevel => _hasInitBattle ? Progression.Level : Progression.MinLevel;
    float ICurrentRun.MaxHealth => _hasInitBattle ? GetMaxHealth(new HeroChange()) : characteristics.HpBase;
    float ICurrentRun.DamagePerSecond => _hasInitBattle ? GetDamagePerSecond(new HeroChange()) : 0;

    float ICurrentRun.GetCurrentStatValue(UpgradeType type) =>
        _hasInitBattle ? Try(new HeroChange(), () => Player.GetCurrentStatValue(type)) : 0;

    /// <summary>The chapter in which the hero is.</summary>
    private ChapterData Chapter => chapters.ChapterData(chapters.CurrentChapter) ?? ActualBattleData.ChapterData;

    public Task StartNewBattleAsync(string chapterId, ChapterKind mode)
    {
        _state = new BattleManagerState { BattleSeed = random.Next(), ChapterId = chapterId };
        StateProvider.RegisterState(GetType(), _state);
        if (chapters.CurrentChapter != chapterId)
            chapters.SelectChapter(chapterId);

        InitBattle();
        PushEvent(new BattleStartedEvent(chapterId, mode));
        Save();
        return Task.CompletedTask;
    }

    /// <summary>Goes on with the saved run. The hero is in full health.</summary>
    public Task RestoreSessionAsync(Action? callback)
    {
        // The game was closed while he was dead or rising.
        if (_state.PlayerState is { } hero && (hero.IsRising || hero.Health <= 0))
            (hero.IsRising, hero.Health) = (false, characteristics.HpBase);

        InitBattle();
        Save();
        callback?.Invoke();
        return Task.CompletedTask;
    }

    public void StartStageReloading() => IsChapterLoaded = false;

    public void OnStageLoaded()
    {
        IsChapterLoaded = true;
        StageLoaded?.Invoke();
    }

    public void CompleteStage()
    {
        StageCompleted?.Invoke();
        Save();
    }

    public void RevivePlayer()
    {
        Player.HealthCharacteristic.LifesCount = 1;
        Player.HealthCharacteristic.TryToRise();
    }

    public void OnReviveOffered() => _state.TriedReviveOnce = true;

    /// <summary>The strength and loot of a kind of enemy in the hero's chapter, or else in any other. Null for an unknown id.</summary>
    public MonsterStageData? GetEnemyData(string id) => Chapter.Monsters.TryGetValue(id, out var row) ? row : chapters.FindMonster(id);

    public override void Dispose() => EndBattle();

    protected override void CreateNewState() => _state = new BattleManagerState { HasSavedSession = false };

    private void InitBattle()
    {
        EndBattle();
        Progression = new Progression(levels, _state.ProgressionState ??= new ProgressionState(Progression.MinLevel), EventManager);
        // The seed depends on the level, or each start of the game would repeat the offers of the last one.
        Random = new Random(unchecked(_state.BattleSeed + Progression.Level * LevelSeedStep));
        ProjectilesSystem = new ProjectilesSystem(CheatManager);
        _state.PlayerState ??= PlayerCharacter.CreateState(characteristics);
        _state.PlayerState.LifesCount = Math.Max(_state.PlayerState.LifesCount, 1);
        Player = new PlayerCharacter(
            this, _state.PlayerState, random, characteristics, EventManager, equipment, activeEffects, consumables, currencies);
        loot.Init(new LootSystemArgs(items, random, time));
        PetsSystem = new PetsSystem(this, equipment, characteristics);
        Player.Recalculated += PetsSystem.UpdatePets;
        EnemyFactory = new EnemyFactory(this, definitions, activeEffects, resistances, loot);
        EnemyFactory.Damaged += Player.HealthCharacteristic.OnEnemyDamaged;
        CurrencySystem = new BattleCurrencySystem(_state.CurrencyState);
        InventorySystem = new BattleInventorySystem(_state.InventoryState, items);
        InitAbilities();

        Player.HealthCharacteristic.Died += (_, _) => Save();
        Player.HealthCharacteristic.RiseStart += Save;
        Player.HealthCharacteristic.RiseFinished += OnPlayerRevived;
        Player.LevelUp += OnPlayerLevelUp;
        Progression.OnLevelUp += OnLevelUp;
        talents.OnTalentUpgraded += OnTalentUpgraded;
        equipment.ItemChanged += equipment.UpdateStatsAndAbilities;
        EventManager.SubscribeTo<ReloadCharacterEvent>(OnReloadCharacter);
        EventManager.SubscribeTo<ChapterChangedEvent>(OnChapterChanged);
        _hasInitBattle = true;
        Player.HealthCharacteristic.AddHealth(Player.MaxHP);
    }

    private void EndBattle()
    {
        if (!_hasInitBattle)
            return;

        _hasInitBattle = false;
        talents.OnTalentUpgraded -= OnTalentUpgraded;
        equipment.ItemChanged -= equipment.UpdateStatsAndAbilities;
        EventManager.UnSubscribeFrom<ReloadCharacterEvent>(OnReloadCharacter);
        EventManager.UnSubscribeFrom<ChapterChangedEvent>(OnChapterChanged);
        AbilitySystem.Dispose();
        EnemyFactory.Dispose();
        PetsSystem.Dispose();
        Player.Dispose();
    }

    private void OnReloadCharacter(ReloadCharacterEvent e) => equipment.UpdateStatsAndAbilities();

    private void OnLevelUp(int level)
    {
        if (level == Progression.MaxLevel)
            FillPools();

        LevelUp?.Invoke(level);
        OnPlayerLevelUp();
    }

    private void OnPlayerLevelUp()
    {
        Player.HealthCharacteristic.ApplyHeal(Player.MaxHP);
        Save();
    }

    private void OnPlayerRevived()
    {
        activeEffects.ApplyEffectById(ShieldAfterRise, Player, Player, Player.ProjectileDamageCharacteristic);
        Save();
    }
}
