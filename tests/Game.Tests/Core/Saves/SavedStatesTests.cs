using Embermoor.Meta.Heroes;
using Newtonsoft.Json;

namespace Game.Tests.Core.Saves;

public class SavedStatesTests
{
    /// <summary>
    /// A save is named by its manager's class: to rename one, move the players' files first. A new manager needs no line
    /// here until it has shipped.
    /// </summary>
    [Fact]
    public void No_manager_loses_its_save_by_a_new_name()
    {
        string[] shipped =
        [
            "AccountManager",
            "AudioManager",
            "BattleManager",
            "ChaptersManager",
            "ConsumablesStateManager",
            "CurrencyManager",
            "DefaultInventoryManager",
            "EnemySpawnStateManager",
            "EngineerManager",
            "EquipmentManager",
            "FortuneTellerManager",
            "HeroesManager",
            "HeroesSkinsManager",
            "InventoryManager",
            "LocalizationManager",
            "LootSystem",
            "QuickSaveManager",
            "TalentManager",
            "TimeManager",
            "UpgradeStatsManager",
        ];

        Assert.Empty(shipped.Except(Managers().Select(type => type.Name)));
        Assert.Distinct(Managers().Select(HashHelper.ComputeHash));
    }

    [Fact]
    public void Every_new_state_is_the_same_after_saving_and_loading()
    {
        using var core = new HeadlessCore();
        core.Saves.SaveBackup();
        foreach (var manager in Managers())
        {
            var saved = File.ReadAllText(Path.Combine(PerFileStateProvider.SaveDir, $"{HashHelper.ComputeHash(manager)}_backup.dat"));

            Assert.Equal(saved, JsonConvert.SerializeObject(JsonConvert.DeserializeObject(saved, StateOf(manager)!)));
        }
    }

    /// <summary>As after an update that added everything in them.</summary>
    [Fact]
    public void Saves_that_lack_everything_stop_no_start()
    {
        using var core = new HeadlessCore();
        core.Save();
        foreach (var file in Directory.GetFiles(PerFileStateProvider.SaveDir, "*.dat"))
            File.WriteAllText(file, "{}");

        core.Reopen();
        core.SaveAndReopen();

        Assert.Equal("warden", core.Get<HeroesManager>().CurrentHero);
    }

    private static IEnumerable<Type> Managers() => typeof(IManager).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(IManager)) && StateOf(type) != null);

    private static Type? StateOf(Type? manager) =>
        manager is { IsGenericType: true } && manager.GetGenericTypeDefinition() == typeof(StateManager<>)
            ? manager.GenericTypeArguments[0]
            : manager?.BaseType is { } parent ? StateOf(parent) : null;
}
