using System.Numerics;
using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Core.Startup;
using Embermoor.DevTools.Cheats;
using Embermoor.DevTools.Options;
using Embermoor.Engine;
using Embermoor.Meta.DailyRewards.Views;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Offers.Views;
using Embermoor.UI.Kit.Lists;
using Game.Tests.UI;
using Harness;

namespace Game.Tests.DevTools;

public class CheatTests
{
    private readonly GameDriver _driver = new();

    private static GameCore Core => GameCore.Instance;
    private static int ClockShift => Core.CoreLogicManager.Time.AppendedTime;

    /// <summary>What a press does to a value, by row and control. Other cheats only have to run without an error.</summary>
    private static Dictionary<string, (Func<double> Read, Func<double, double> Expect)> Effects => new()
    {
        ["Ability/Apply"] = Adds(1, () => Core.BattleManager.AbilitySystem.AppliedAbilities.Count),
        ["Ability/Uber"] = Adds(10, () => Core.BattleManager.AbilitySystem.AppliedAbilities.Count),
        ["Experience/Add"] = Adds(1000, () => Core.BattleManager.Progression.Experience),
        ["Experience rate/Set"] = Sets(7, () => Core.BattleManager.ResourceRate),
        ["Immortal/activate immortal"] = Flips(() => Core.BattleManager.CheatManager.IsImmortal),
        ["Max damage/activate max damage"] = Flips(() => Core.BattleManager.CheatManager.IsMaxDamage),
        ["Talents/Unlock all"] = Sets(Core.TalentManager.MaxLevel, () => Core.TalentManager.Level),
        ["Account level/Set"] = Sets(7, () => Core.AccountManager.ReachedLevel),
        ["Login reward/Next day"] = Adds(1, () => ClockShift),
        ["Crystals/Add"] = Adds(100_000, () => Balance(CurrencyType.Soft)),
        ["Currency/Crystals"] = Adds(1000, () => Balance(CurrencyType.Soft)),
        ["Currency/Gold"] = Adds(1000, () => Balance(CurrencyType.Hard)),
        ["Currency/Souls"] = Adds(1000, () => Balance(CurrencyType.HeroProgress)),
        ["Gold/Add"] = Adds(5000, () => Balance(CurrencyType.Hard)),
        ["Grant all/Grant"] = Adds(1_080_000, AllMoney),
        ["Chest keys/Add"] = Adds(1, () => Core.ShopManager.TotalPackAvailableForPurchase()),
        ["Reset currencies/Reset"] = Sets(0, AllMoney),
        ["Inventory/Add"] = Adds(500, () => Core.InventoryManager.ItemCount("scroll_weapon")),
        ["Inventory/Add all"] = Adds(5001, () => Core.InventoryManager.ItemCount("scroll_ring") + Core.InventoryManager.ItemCount("knife")),
        ["Potions/Get"] = Adds(1, Potions),
        ["Potions/Get all"] = Adds(Core.ConsumablesStateManager.ConsumablesData.Count(), Potions),
        ["Waves/Set"] = Sets(7, () => Core.MobsWavesManager.MaxAchievedLevel),
        ["Herbs/Get"] = Adds(500, Herbs),
        ["Herbs/Get all"] = Adds(500 * Core.AlchemyStateManager.MaterialsInfo.Count, Herbs),
        ["Recipes/Get all"] = Sets(0, () => Core.AlchemyStateManager.NotCollectedRecipesInfo.Count),
        ["Backup/Save backup"] = Flips(() => Directory.EnumerateFiles(Folders.Data, "*_backup.dat", SearchOption.AllDirectories).Any()),
        ["Time/Travel"] = Adds(24, () => ClockShift),
        ["Time/Reset"] = Sets(0, () => ClockShift),
        ["Unlock chapter/Unlock all"] = Sets(0, () => Core.ChaptersManager.GetChapterIds().Count(Core.ChaptersManager.IsChapterLocked)),
        ["Adverts/Switch"] = Flips(() => Core.AdvertisementManager.IsCheatOff),
        ["Offers open by themselves/Switch"] = Flips(() => Core.ShowAdvertisingManager.IsCheatOff),
        ["Backup/Switch"] = Flips(() => SaveCheatsController.UseBackupSaveOnStartCheatActivity),
        ["Reset save/Switch"] = Flips(() => SaveCheatsController.ResetSaveOnStartCheatActivity),
        ["Hero stats/Switch"] = Flips(() => Scenes.Find<DebugStatsInfo>()!.IsShown),
        ["Memory/Switch"] = Flips(() => Scenes.Find<DebugRamShower>()!.IsShown),
        ["Add experience/Set"] = Adds(7, () => Core.BattleManager.Progression.Experience),
        ["Set level/Set"] = Sets(Core.BattleManager.Progression.GetExperienceForLevel(7), () => Core.BattleManager.Progression.Experience),
        ["Set level/+1"] = Adds(1, () => Core.BattleManager.Progression.Level),
        ["Currency value/Set"] = Adds(7, () => Balance(DebugOptions.Instance.CurrencyType)),
        ["Add hours/Set"] = Adds(7, () => ClockShift),
        ["Reset time/Run"] = Sets(0, () => ClockShift),
        ["Add all items/Run"] = Adds(Core.ConsumablesStateManager.ConsumablesData.Count(), Potions),
        ["Items for offers/Run"] = Adds(4, () => Core.InventoryManager.GetEquipment().Count),
        ["Grant all/Run"] = Adds(10_080_000, AllMoney),
        ["Reset all currency/Run"] = Sets(0, AllMoney),
        ["Max health/Run"] = Flips(() => Core.BattleManager.CheatManager.IsImmortal),
        ["Max damage/Run"] = Flips(() => Core.BattleManager.CheatManager.IsMaxDamage),
    };

    [Fact]
    public void Every_cheat_can_be_pressed_in_the_running_game_and_works_at_once()
    {
        using var rig = StartWithCheats();
        Scenes.Find<LevelUpWindowOpener>()!.Destroy();
        var effects = Effects;
        rig.Host.RunFrames(3);

        var menu = Open<CheatDebugMenu>(rig, Key.F1);
        foreach (var tab in menu.GetInChildren<TabBar>()!.Tabs)
        {
            rig.Host.Click(tab);
            PressAll(rig, menu, effects);
        }

        rig.Host.Click(new Vector2(960, 1060));
        rig.Host.RunSeconds(0.3);
        Assert.IsType<StarterPackWindow>(WindowCatalog.Top);
        rig.Host.Wait(_driver.CloseTop());
        rig.Host.Wait(_driver.WaitFor<DailyRewardsStartWindow>());
        Assert.True(rig.Host.Wait(_driver.CloseAll()));
        var shown = KitRig.Texts(Scenes.Find<DebugStatsInfo>()!);
        Assert.Contains($"Health: {Core.BattleManager.Player.HealthCharacteristic.Health}", shown);
        Assert.Contains(shown, text => text.StartsWith("Available RAM: ", StringComparison.Ordinal));

        PressAll(rig, Open<DebugConsole>(rig, Key.F2), effects);
        Assert.Empty(effects.Keys);
    }

    [Fact]
    public void A_loaded_chapter_can_be_played_and_has_the_cheats_again()
    {
        using var rig = StartWithCheats();
        Open<CheatDebugMenu>(rig, Key.F1);

        foreach (var control in new[] { "World", "Load chapter/CheatChoice", "chapter 2", "Load" })
            rig.Host.Wait(_driver.Click(control));
        rig.Host.RunUntil(() => Core.ChaptersManager.CurrentChapter == "chapter_2" && _driver.IsInField);
        rig.Host.RunSeconds(2);

        Open<CheatDebugMenu>(rig, Key.F1);
    }

    [Fact]
    public void Levels_gained_in_the_menu_deal_their_cards_after_it()
    {
        using var rig = StartWithCheats();
        Open<CheatDebugMenu>(rig, Key.F1);

        rig.Host.Wait(_driver.Click("Experience/Add"));
        rig.Host.RunSeconds(2);
        Assert.IsType<CheatDebugMenu>(WindowCatalog.Top);
        rig.Host.Key(Key.Escape);

        rig.Host.Wait(_driver.WaitFor<LevelUpWindow>());
        Assert.True(rig.Host.Wait(_driver.CloseAll()));
    }

    [Fact]
    public void What_is_no_number_changes_nothing()
    {
        using var rig = StartWithCheats();
        var menu = Open<CheatDebugMenu>(rig, Key.F1);

        foreach (var text in new[] { "", "many", "NaN", "1e99" })
        {
            menu.Object.GetAllInChildren<CheatRow>().Single(row => row.Name == "Experience rate").GetInChildren<TextField>()!.Text = text;
            rig.Host.Wait(_driver.Click("Experience rate/Set"));
            Assert.Equal(1, Core.BattleManager.ResourceRate);
        }

        rig.Host.Wait(_driver.Click("World"));
        var hours = (TextField)_driver.Find("Time/CheatInput")!;
        hours.Text = "";
        rig.Host.Click(hours);
        rig.Host.Type("-4");
        rig.Host.Wait(_driver.Click("Travel"));
        Assert.Equal(("0", 0), (hours.Text, ClockShift));
    }

    [Theory]
    [InlineData(int.MaxValue - 2, 5, int.MaxValue)]
    [InlineData(-int.MaxValue, -3, int.MaxValue)]
    [InlineData(0, -int.MaxValue, -int.MaxValue)]
    public void The_game_starts_after_any_shift_of_the_clock(int shift, int hours, int expected)
    {
        var data = Directory.CreateTempSubdirectory().FullName;
        using (new KitRig(data))
        {
            TimeToolCheat.CheatsAppendTime(shift);
            TimeToolCheat.CheatsAppendTime(hours);
        }

        using var rig = new KitRig(data);
        rig.Host.RunSeconds(2);
        Assert.Equal(expected, ClockShift);
        Assert.InRange(Core.CoreLogicManager.Time.GetTimestamp().ToDateTime().AddYears(1).Year, 1971, 9999);
    }

    [Fact]
    public void A_level_stops_at_the_last_and_items_come_as_often_as_asked()
    {
        using var rig = new KitRig();
        var (progression, inventory) = (Core.BattleManager.Progression, Core.InventoryManager);

        progression.Cheat_SetLevel(999);
        inventory.Cheat_AddItem("scroll_pet", 3);
        inventory.Cheat_AddItem("chakram_rare", 2);

        Assert.Equal(progression.MaxLevel, progression.Level);
        Assert.Equal((3, 2), (inventory.ItemCount("scroll_pet"), inventory.ItemCount("chakram_rare")));
    }

    [Fact]
    public void A_player_has_no_cheats()
    {
        using var rig = new KitRig();
        rig.Host.Key(Key.F1);
        rig.Host.RunSeconds(0.5);

        Assert.Null(WindowCatalog.Top);
        Assert.Null(Scenes.Find<OpenCheatButton>());
    }

    private static KitRig StartWithCheats()
    {
        var data = Directory.CreateTempSubdirectory().FullName;
        File.WriteAllText(Path.Combine(data, "main.json"), """{ "EnableCheats": true }""");
        var rig = new KitRig(data);
        rig.Host.RunSeconds(2.5);
        return rig;
    }

    private static T Open<T>(KitRig rig, Key key) where T : CheatWindow
    {
        rig.Host.Key(key);
        rig.Host.RunSeconds(0.3);
        return Assert.IsType<T>(WindowCatalog.Top);
    }

    /// <summary>Types 7 wherever an input starts from a value of the game. Strikes each effect that it has seen off the list.</summary>
    private void PressAll(KitRig rig, CheatWindow window, Dictionary<string, (Func<double> Read, Func<double, double> Expect)> effects)
    {
        foreach (var row in window.Object.GetAllInChildren<CheatRow>().Where(row => row.Name != "Load chapter"))
        {
            foreach (var control in row.Object.GetAllInChildren<Control>().Where(control => control is Button or Toggle))
            {
                if (control.Name == "Set")
                    row.GetInChildren<TextField>()!.Text = "7";

                var name = $"{row.Name}/{control.Name}";
                var expected = effects.Remove(name, out var effect) ? effect.Expect(effect.Read()) : (double?)null;
                rig.Host.Wait(_driver.Click(control));
                Assert.Equal((name, expected), (name, effect.Read?.Invoke()));
            }
        }
    }

    private static (Func<double>, Func<double, double>) Adds(double amount, Func<double> read) => (read, before => before + amount);
    private static (Func<double>, Func<double, double>) Sets(double value, Func<double> read) => (read, _ => value);
    private static (Func<double>, Func<double, double>) Flips(Func<bool> read) => (() => read() ? 1 : 0, before => 1 - before);

    private static double Balance(CurrencyType type) => Core.CurrencyManager.GetCurrencyAmount(type);
    private static double AllMoney() => Enum.GetValues<CurrencyType>().Sum(Balance);
    private static double Herbs() => Core.AlchemyStateManager.MaterialsInfo.Sum(herb => herb.State.Quantity);
    private static double Potions() => Core.ConsumablesStateManager.GetUnEquippedItemInfosList().Count;
}
