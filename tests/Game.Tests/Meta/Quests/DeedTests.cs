using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Logic.Upgrades;
using Embermoor.Battle.UI.Hud;
using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.LocalQuests;
using Embermoor.Meta.Roulette;
using Embermoor.Meta.Shop;
using Embermoor.Meta.Shop.Packs;
using Embermoor.Meta.Statistics;
using Embermoor.Meta.StatSellers;
using Embermoor.Meta.Tasks;
using Embermoor.Modes.Arena;
using Embermoor.Modes.Dungeons;
using Embermoor.Services.Monetisation.Adverts;
using Game.Tests.Modes;
using Harness;
using Task = Embermoor.Meta.Tasks.Task;

namespace Game.Tests.Meta.Quests;

/// <summary>Statistics and tasks only listen, so a feature that forgets its event fails nowhere but here.</summary>
public sealed class DeedTests : ITaskProcessorListener, IDisposable
{
    private const string Crossbow = "crossbow_rare";

    private readonly GameDriver _driver = new();
    private readonly TestFolders _folders = new();
    private readonly Dictionary<TaskType, Task> _tasks = Enum.GetValues<TaskType>().ToDictionary(type => type, type => new Task(
        new TaskData { ID = $"{type}", TaskType = type, Amount = 100_000, Parameters = ["Attack", "chest_1", "inapp"] }, new()));

    private HeadlessHost _host = null!;
    private TaskProcessor _processor = null!;

    private static GameCore Core => GameCore.Instance;

    /// <summary>Each feature adds a row: what the player does, and all that it moves. They run in this order, in one game.</summary>
    private IEnumerable<(string Name, Action Do, string Statistics, string Tasks)> Deeds =>
    [
        ("come back the next day", StartNextDay, "LogIn +1", ""),
        ("kill a monster", () => Kill("wolf"), "KillMonster +1", "KillMonster +1"),
        ("gain levels, and with them the progress button", () => Lands.ReachLevel(40), "Level +39", "OpenGame +1, LevelUp +1"),
        ("get equipment", () => AddItem(Crossbow), "EquipmentCollected +1", ""),
        ("upgrade it", UpgradeItem, "UpgradeEquipment +1, ItemUpgraded +1", "UpgradeItem +1"),
        ("fuse three", Fuse, "ItemMerged +1, EquipmentCollected +4", "MergeItem +1"),
        ("dismantle", Dismantle, "ItemDismantled +1", "DeconstructItem +1"),
        ("buy a stat", () => Core.UpgradeStatsManager.UpgradeStatsLevel(UpgradeType.Attack), "StatsUpgraded +1", "StatUpgraded +1"),
        ("buy one in the seller's window", BuyStatInWindow, "StatsUpgraded +1", "StatUpgraded +1, EngineerStatUpgraded +1"),
        ("summon a merchant", () => Core.ShopSpawnsManager.TryToBuy("gambler"), "NpcSummoned +1", ""),
        ("spin the roulette", () => Core.RouletteManager.TryToSoftSpin([new RouletteSlotData(IsUpgrade: false, EquipmentType.Ring)]),
            "RouletteSpins +1, EquipmentCollected +1", "RouletteRolled +1"),
        ("use the ultimate", UseUltimate, "", ""),
        ("unlock a hero", () => Core.HeroesManager.TryToBuyHero("drover"), "UnlockHero +1", ""),
        ("raise a hero", () => Core.HeroesManager.BuyLevel("warden"), "UpgradeHero +1",
            $"SpendSouls +{Core.HeroesManager.GetNextLevelData("warden")!.ProgressCurrencyPrice}, StatUpgraded +1"),
        ("hire a mercenary", () => Core.Hire("watchman", 1), "MercenaryLevel +1", "MercenaryUpgrade +1"),
        ("empty his bag", EmptyMercenaryBag, "MercenaryRewardCollected +1800", "MercenaryRewardCollected +1"),
        ("spend gold", () => Spend(CurrencyType.Hard, 120), "HardCurrencySpent +120", "SpendHard +120"),
        ("spend crystals", () => Spend(CurrencyType.Soft, 120), "", ""),
        ("buy a chest", BuyChest, "ChestOpened +1, HardCurrencySpent +50, EquipmentCollected +1", "OpenChest +1, SpendHard +50"),
        ("win a duel", WinDuel, "KillMonster +1, ArenaGames +1", "KillMonster +1"),
        ("buy gold", BuyGold, "HardCurrencyBought +150, InAppPurchase +1", "BuyInStore +1"),
        ("watch an advert", WatchAdvert, "WatchAds +1, WatchRV +1", "AdWatched +1"),
        ("claim a daily quest", ClaimDailyQuest, "", "DailyQuestCompleted +1"),
        ("teleport home", TeleportHome, "", "TeleportToBase +1"),
        ("hand in a quest", HandInQuest, "LocalQuestFinished +1", ""),
        ("kill a boss", () => Kill("boss_small"), "KillBoss +1", "KillBoss +1"),
        ("enter a dungeon", EnterDungeon, "EnterDungeon +1", ""),
        ("die", () => EnemiesManager.Instance.Hero.Kill(), "KilledBy +1", ""),
    ];

    [Fact]
    public void Each_deed_moves_its_counts_once_and_no_others()
    {
        Start(wallClock: null);
        foreach (var currency in Enum.GetValues<CurrencyType>())
            Core.CurrencyManager.AddCurrencyAmount(currency, 1_000_000, null);

        var deeds = Deeds.ToList();
        foreach (var deed in deeds)
        {
            var statistics = Watch<GameStatistics>(statistic => Core.StatisticsManager.GetCount(statistic));
            var progress = Watch<TaskType>(GetProgress);
            deed.Do();
            _host.RunFrames(2);
            Assert.Equal($"{deed.Name}: {deed.Statistics}; {deed.Tasks}", $"{deed.Name}: {statistics()}; {progress()}");
        }

        Assert.Empty(Enum.GetNames<GameStatistics>().Except(deeds.SelectMany(deed => deed.Statistics.Split(' '))));
        Assert.Equal([nameof(TaskType.None)], Enum.GetNames<TaskType>().Except(deeds.SelectMany(deed => deed.Tasks.Split(' '))));
    }

    public void Dispose()
    {
        _host.Dispose();
        _folders.Dispose();
    }

    void ITaskProcessorListener.OnTaskCompleted(Task task) { }
    void ITaskProcessorListener.OnTasksHasChanges() { }

    /// <returns>Tells what has changed since.</returns>
    private static Func<string> Watch<T>(Func<T, long> count) where T : struct, Enum
    {
        var before = Enum.GetValues<T>().ToDictionary(kind => kind, count);
        return () => string.Join(", ", from old in before
                                       where count(old.Key) != old.Value
                                       select $"{old.Key} +{count(old.Key) - old.Value}");
    }

    private static EquipmentItemInfo AddItem(string id) => Core.InventoryManager.CreateEquipmentItemInfo(
        Core.InventoryManager.AddEquipment(Core.DefsManager.CommonData.Equipment[id], level: 1));

    private static EquipmentItemInfo Owned(string id) => Core.InventoryManager.GetEquipment().First(item => item.Data.ID == id);
    private static void Fuse() => Core.FusionManager.Merge([.. Enumerable.Repeat("chakram_common", 3).Select(AddItem)]);

    private static void Dismantle()
    {
        Core.DeconstructManager.SetCurrentItem(Owned(Crossbow));
        Core.DeconstructManager.Deconstruct();
    }

    private static void Spend(CurrencyType type, long amount) =>
        Core.CurrencyManager.TryToSpendCurrency(type, amount, CurrencySpendSource.DungeonTimer, "");

    private static void UpgradeItem()
    {
        Core.InventoryManager.AddMaterials("scroll_weapon", 10);
        Core.EquipmentManager.UpgradeEquipment(Owned(Crossbow));
    }

    private static void BuyChest() => Core.ShopManager.TryToBuyChestPackForHard(
        Core.CoreLogicManager.GetManager<SpecialPacksDataContainer>()!.ChestPacks["chest_1"], null);

    /// <summary>A quest of another chapter, whose sender isn't there to drop items.</summary>
    private static void HandInQuest()
    {
        var (quests, scout) = (Core.LocalQuestsManager, HashHelper.ComputeIdHash("scout_c2"));
        quests.TryStartQuest(scout, out var quest, out _);
        foreach (var enemy in quest!.Subject.SelectMany(kind => Enumerable.Repeat(kind.Key, kind.Value)))
            Core.EventManager.PushEvent(new EnemyOnWaveDieEvent(enemy, quests.GetPlace(quest)!));
        quests.TryCompleteQuest(scout);
    }

    private static void EmptyMercenaryBag()
    {
        Core.FillMercenaryBags();
        Core.MercenaryManager.CollectSpotByType("watchman", Vector3.Zero);
    }

    private static void ClaimDailyQuest() =>
        Core.DailyQuestsManager.TakeQuestReward(Core.DailyQuestsManager.Quests.First(quest => quest.IsRewardAvailable));

    /// <summary>Far from the hero, who would pick up its loot.</summary>
    private void Kill(string enemy)
    {
        var spawning = EnemiesManager.Instance.SpawnAsync(enemy, new Vector3(0, 0, 60), 1);
        _host.Wait(spawning);
        spawning.Result.Kill();
    }

    private void BuyStatInWindow()
    {
        _host.Wait(_driver.Show(new UpgradeStatsWindowData([UpgradeType.Attack], UpgradeStatsSource.Engineer)));
        Click("First/Buy", "Close");
    }

    private void UseUltimate()
    {
        var hasEnded = false;
        Action<StopUltimateAbility> onEnded = _ => hasEnded = true;
        Core.EventManager.SubscribeTo(onEnded);
        _host.Click(Scenes.Find<UltimateButtonController>()!.GetInChildren<Button>()!);
        _host.RunUntil(() => hasEnded, 30);
    }

    private void BuyGold()
    {
        Core.ShopManager.TryToBuyCoinPack(Core.CoreLogicManager.GetManager<IapDataContainer>()!.CoinPacks[0], null);
        Click("Yes");
    }

    private void WatchAdvert()
    {
        var isWatched = false;
        Core.AdvertisementManager.TryToShowRewarded(
            AdvertisementManager.VideoRewarded, result => isWatched = result, AdvertisingPlacementType.DailyQuests, TypeReward.Unknown, 1);
        _host.RunUntil(() => isWatched, 10);
    }

    private void WinDuel()
    {
        _host.PutHero(Scenes.Find<FakeMultiplayerTrigger>()!.Transform.Position);
        Click("Duel/Fight");
        _host.RunUntil(() => ArenaController.Instance.Rival != null, 10);
        ArenaController.Instance.Rival!.Kill();
        _host.RunUntil(() => !ArenaController.Instance.IsBusy, 20);
        _host.RunSeconds(1);
        _host.Wait(_driver.CloseAll());
    }

    private void StartNextDay()
    {
        var tomorrow = Core.CoreLogicManager.Time.GetTimestamp().ToDateTime().AddDays(1);
        _host.Dispose();
        Start(tomorrow);
    }

    private void Start(DateTimeOffset? wallClock)
    {
        _host = new HeadlessHost(wallClock: wallClock);
        _host.StartGame();
        _host.SkipRatingPrompt();
        _host.RunSeconds(2);

        _processor = new TaskProcessor(Core.EventManager, this);
        foreach (var task in _tasks.Values)
            _processor.AddTask(task);
    }

    /// <summary>No event tells that the game was opened, so the day's own quest has to show it.</summary>
    private long GetProgress(TaskType type) => type == TaskType.OpenGame
        ? Core.DailyQuestsManager.Quests.Single(quest => quest.TaskType == type).CurrentAmount
        : _tasks[type].CurrentAmount;

    private void GoToDungeonDoor() => _host.PutHero(Scenes.Find<DungeonPlace>()!.ExitPoint.Position);

    private void TeleportHome()
    {
        GoToDungeonDoor();
        Click("HomeButton", "Yes");
    }

    private void EnterDungeon()
    {
        GoToDungeonDoor();
        _host.WalkFor(Key.W, 1);
        Click("Yes");
        _host.RunUntil(() => DungeonsController.Instance.CurrentDungeon != null, 2);
    }

    private void Click(params string[] controls)
    {
        foreach (var control in controls)
            _host.Wait(_driver.Click(control));

        _host.RunSeconds(0.5);
    }
}
