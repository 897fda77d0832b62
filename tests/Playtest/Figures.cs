using System.Globalization;
using Embermoor.Core.Startup;
using Embermoor.Events;

namespace Playtest;

/// <summary>What happened while the bot played.</summary>
internal sealed class Figures
{
    private long _memoryThen;

    public int Kills { get; set; }
    public int Bosses { get; set; }
    public int Level { get; set; } = 1;
    public int Picks { get; set; }
    public int Deaths { get; set; }
    public int Loot { get; set; }
    public int Errors { get; set; }
    public int Restarts { get; set; }
    public double Minutes { get; set; }

    /// <summary>When each level was reached, in minutes.</summary>
    public SortedDictionary<int, double> Levels { get; } = [];
    public List<double> DeathTimes { get; } = [];
    public double MemoryGrowth { get; private set; } = 1;

    public void Listen(GameCore game)
    {
        var events = game.EventManager;
        game.BattleManager.AbilitySystem.OnAbilityApplied += _ => Picks++;
        events.SubscribeTo<MonsterKilledEvent>(OnKilled);
        events.SubscribeTo<PlayerDeath>(OnDeath);
        events.SubscribeTo<LevelChangedEvent>(OnLevel);
        events.SubscribeTo<LootCollectedEvent>(OnLoot);
    }

    /// <summary>Called once a minute.</summary>
    public void Weigh(int minute)
    {
        var memory = GC.GetTotalMemory(forceFullCollection: true);
        if (minute <= 3)
            _memoryThen = memory;
        MemoryGrowth = memory / (double)_memoryThen;
    }

    public void Print()
    {
        Print("kills", Kills);
        Print("bosses", Bosses);
        Print("levels", Level);
        Print("abilities_picked", Picks);
        Print("deaths", Deaths);
        Print("loot_collected", Loot);
        Print("errors_logged", Errors);
        Print("minutes_played", Minutes);
        Print("restarts_survived", Restarts);
        Print("memory_growth", MemoryGrowth);
        if (Levels.TryGetValue(5, out var five))
            Print("minutes_to_level_5", five);
        if (DeathTimes.Count > 0)
            Print("minutes_to_first_death", DeathTimes[0]);
    }

    private static void Print(string name, double value) =>
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}: {value:0.##}"));

    private void OnKilled(MonsterKilledEvent e)
    {
        Kills++;
        if (e.IsBoss)
            Bosses++;
    }

    private void OnDeath(PlayerDeath e)
    {
        Deaths++;
        DeathTimes.Add(Minutes);
    }

    private void OnLevel(LevelChangedEvent e)
    {
        Level = e.NewLevel;
        Levels.TryAdd(e.NewLevel, Minutes);
    }

    private void OnLoot(LootCollectedEvent e) => Loot++;
}
