using Embermoor.Core.Clocks;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Arena;
using Harness;
using Playtest.Habits;
using Playtest.Yardsticks;

namespace Playtest;

/// <summary>Sends the heroes of kept saves into the arena, once standing still and once dodging.</summary>
internal sealed class DuelTrials(int seed)
{
    private const double LongestDuel = 120;

    private static readonly Yardstick
        Standing = new("percent_of_standing_heroes_who_lose_their_duel", 50, 100, _ => double.NaN),
        Dodging = new("percent_of_dodging_heroes_who_win_their_duel", 70, 100, _ => double.NaN);

    private readonly List<Duel> _duels = [];

    /// <param name="folder">Of <c>--keep-saves</c>, or one that holds several such folders.</param>
    /// <returns>Whether both yardsticks hold.</returns>
    public bool Run(string folder)
    {
        Console.WriteLine("level  strength  rival             style     result     seconds  lost  healed  worst blow");
        foreach (var save in KeptSaves.In(folder))
        {
            foreach (var dodges in new[] { false, true })
            {
                _duels.Add(KeptSaves.Play(save, seed, driver => Fight(driver, dodges)));
                _duels[^1].Print();
            }
        }

        var (lost, won) = (Percent(dodges: false, duel => duel.IsWon == false), Percent(dodges: true, duel => duel.IsWon == true));
        Standing.Print(lost);
        Dodging.Print(won);
        return Standing.Holds(lost) && Dodging.Holds(won);
    }

    private double Percent(bool dodges, Func<Duel, bool> counts) =>
        100 * _duels.Where(duel => duel.Dodges == dodges).Select(duel => counts(duel) ? 1.0 : 0).DefaultIfEmpty(double.NaN).Average();

    private Duel Fight(GameDriver driver, bool dodges)
    {
        var (game, arena) = (driver.Game, ArenaController.Instance);
        var stats = new PlayStats(tellsStory: false);
        stats.Subscribe(game);
        var bot = new Bot(seed, PlayStyle.Careful, driver, Habit.CreateAll(isThrifty: true).FindAll(habit => habit is WindowHabit), stats);

        // Both styles meet the same rival, and the next hero another one.
        for (var i = 0; i < _duels.Count / 2; i++)
            game.FakeMultiplayerManager.GetRandomFakePlayerData();
        arena.StartBattle();
        GameDriver.Finish(driver.Until(() => arena.Rival != null, "the duel begins"));
        var (level, strength) = (game.BattleManager.Progression.Level, game.FakeMultiplayerManager.WinRateBalanceCoefficient);
        var duel = new Duel(level, strength, arena.Rival!.AssetId, dodges, new HeroToll(game.BattleManager.Player));
        game.EventManager.SubscribeTo<FinishArenaBattle>(e => duel.IsWon = e.HasPlayerWin);
        var start = Clock.Game.Seconds;
        while (duel.IsWon == null && Clock.Game.Seconds < start + LongestDuel)
        {
            if (dodges)
                bot.Decide();
            for (var i = 0; i < Bot.FramesPerDecision && duel.IsWon == null; i++)
                GameDriver.RunFrame();
        }

        duel.Seconds = Clock.Game.Seconds - start;
        return duel;
    }

    /// <param name="Strength">What the rival owes to the player's earlier victories.</param>
    private sealed record Duel(int Level, float Strength, string Rival, bool Dodges, HeroToll Toll)
    {
        /// <summary>Null while nobody has won.</summary>
        public bool? IsWon { get; set; }
        public double Seconds { get; set; }

        public void Print()
        {
            var (style, result) = (Dodges ? "dodging" : "standing", IsWon switch { true => "won", false => "lost", null => "undecided" });
            Console.WriteLine(FormattableString.Invariant($"{Level,5}  {Strength,8:0.00}  {Rival,-16}  {style,-8}  {result,-9}")
                + FormattableString.Invariant($"  {Seconds,7:0.0}  {100 * Toll.Lost,4:0}%  {100 * Toll.Healed,5:0}%  {100 * Toll.WorstBlow,9:0}%"));
        }
    }
}
