using System.Globalization;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Events;

namespace Playtest;

/// <summary>What happened while the bot played.</summary>
internal sealed class PlayStats
{
    private readonly SortedDictionary<int, double> _levels = [];
    private readonly SortedSet<int> _areas = [];
    private readonly List<double> _deaths = [];
    private readonly Dictionary<string, float> _hurt = [];
    private long _memory, _memoryThen;
    private int _killsThen;
    private double _quiet, _longestQuiet;

    public int Kills { get; private set; }
    public int Bosses { get; private set; }
    public int Level { get; set; } = 1;
    public int Picks { get; private set; }
    public int Loot { get; private set; }
    public int Errors { get; set; }
    public int Restarts { get; set; }
    public double Minutes { get; set; }

    public void Subscribe(GameCore game)
    {
        var events = game.EventManager;
        game.BattleManager.AbilitySystem.OnAbilityApplied += _ => Picks++;
        game.BattleManager.Player.HealthCharacteristic.DamageReceived += OnHurt;
        events.SubscribeTo<MonsterKilledEvent>(OnKilled);
        events.SubscribeTo<PlayerDeath>(_ => _deaths.Add(Minutes));
        events.SubscribeTo<LevelChangedEvent>(OnLevel);
        events.SubscribeTo<LootCollectedEvent>(_ => Loot++);
    }

    /// <summary>Called after each look, with whoever can be fought.</summary>
    public void RecordTarget(EnemyController? enemy, double minutes)
    {
        _quiet = enemy == null ? _quiet + minutes * 60 : 0;
        _longestQuiet = Math.Max(_quiet, _longestQuiet);
        if (enemy != null)
            _areas.Add(RoutePlanner.AreaOf(enemy.AssetId));
    }

    /// <summary>Called once a minute.</summary>
    public void MeasureMemory(int minute)
    {
        _memory = GC.GetTotalMemory(forceFullCollection: true);
        if (minute <= 3)
            _memoryThen = _memory;
    }

    /// <summary>How the last minute went, for whoever balances the game.</summary>
    public void PrintMinute(int minute)
    {
        var wounds = string.Join(", ", _hurt.OrderByDescending(wound => wound.Value).Select(wound => $"{wound.Key} {wound.Value:0}"));
        Console.WriteLine($"minute {minute}: level {Level}, {Kills - _killsThen} kills, {_deaths.Count} deaths, {_hurt.Values.Sum():0} health lost ({wounds}), {_memory / 1e6:0} MB");
        _killsThen = Kills;
        _hurt.Clear();
    }

    public void Print()
    {
        Print("kills", Kills);
        Print("bosses", Bosses);
        Print("levels", Level);
        Print("abilities_picked", Picks);
        Print("deaths", _deaths.Count);
        Print("loot_collected", Loot);
        Print("errors_logged", Errors);
        Print("minutes_played", Minutes);
        Print("restarts_survived", Restarts);
        Print("memory_growth", _memoryThen == 0 ? 1 : _memory / (double)_memoryThen);
        Print("areas_seen", _areas.Count(area => area < RoutePlanner.Bosses));
        Print("longest_quiet_seconds", _longestQuiet);
        if (_levels.TryGetValue(5, out var five))
            Print("minutes_to_level_5", five);
        if (_deaths.Count > 0)
            Print("minutes_to_first_death", _deaths[0]);
    }

    private static void Print(string name, double value) =>
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}: {value:0.##}"));

    private void OnKilled(MonsterKilledEvent e)
    {
        Kills++;
        if (e.IsBoss)
            Bosses++;
    }

    private void OnHurt(float value, float taken, HitType type, HitInfo hit)
    {
        var source = (hit.Character as Enemy)?.Data.CommonData.ID ?? hit.ProjectileInfo.Source ?? "";
        _hurt[source] = _hurt.GetValueOrDefault(source) + taken;
    }

    private void OnLevel(LevelChangedEvent e)
    {
        Level = e.NewLevel;
        _levels.TryAdd(e.NewLevel, Minutes);
    }
}
