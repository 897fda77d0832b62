using Embermoor.Battle.World;
using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Waves;
using Harness;
using Playtest.Habits;
using Playtest.Yardsticks;

namespace Playtest;

/// <summary>
/// Sends the heroes of kept saves into the hardest wave trial that their level opens, once standing still and once dodging. Each trial ends
/// with its master, or when the hero has fallen.
/// </summary>
internal sealed class WaveTrials(int seed)
{
    private const int FramesToAnswer = 240;
    private const double LongestTrial = 240;

    private static readonly Yardstick
        Standing = new("percent_of_standing_heroes_who_fall_before_the_master", 70, 100, _ => double.NaN),
        Dodging = new("percent_of_dodging_heroes_who_win", 80, 100, _ => double.NaN);

    private readonly List<Trial> _trials = [];

    /// <param name="folder">Of <c>--keep-saves</c>, or one that holds several such folders.</param>
    /// <returns>Whether both yardsticks hold.</returns>
    public bool Run(string folder)
    {
        Console.WriteLine("level  trial  style     result     wave  seconds  lost  healed  worst blow  brought down by");
        foreach (var save in KeptSaves.In(folder))
        {
            foreach (var dodges in new[] { false, true })
            {
                _trials.Add(KeptSaves.Play(save, seed, driver => Fight(driver, dodges)));
                _trials[^1].Print();
            }
        }

        // The first trials are a lesson.
        var counted = _trials.Where(trial => trial.Number > 2).ToLookup(trial => trial.Dodges);
        var (fallen, won) = (Percent(counted[false], trial => trial.Foe != null && trial.Wave < MobsWaveData.GroupSize),
            Percent(counted[true], trial => trial.IsWon));
        Standing.Print(fallen);
        Dodging.Print(won);
        return Standing.Holds(fallen) && Dodging.Holds(won);
    }

    private static double Percent(IEnumerable<Trial> trials, Func<Trial, bool> counts) =>
        100 * trials.Select(trial => counts(trial) ? 1.0 : 0).DefaultIfEmpty(double.NaN).Average();

    private Trial Fight(GameDriver driver, bool dodges)
    {
        var (waves, level) = (driver.Game.MobsWavesManager, driver.Game.BattleManager.Progression.Level);
        var groups = waves.WavesData.Select(wave => wave.Level).Distinct().Where(needed => needed <= level).ToList();
        waves.MaxAchievedLevel = groups.SkipLast(1).LastOrDefault();

        var stats = new PlayStats(tellsStory: false);
        stats.Subscribe(driver.Game);
        var bot = new Bot(seed, PlayStyle.Careful, driver, Habit.CreateAll(isThrifty: true).FindAll(habit => habit is WindowHabit), stats);
        var trial = new Trial(level, groups.Count, dodges, new HeroToll(driver.Game.BattleManager.Player));
        var events = driver.Game.EventManager;
        events.SubscribeTo<StartWaveEvent>(e => trial.Wave = e.WaveIndex);
        events.SubscribeTo<CompleteWaveEvent>(e => trial.IsWon |= e.CheckpointWave);
        events.SubscribeTo<PlayerDeath>(e => trial.Foe = e.EnemyId ?? "");

        AnswerWindows(bot, driver);
        BattleController.Instance.PlayerController.SetFullHealth();
        MobsWaveController.Instance.StartBattle();
        GameDriver.Finish(driver.Until(() => trial.Wave > 0, "the first wave comes", seconds: 20));
        var start = Clock.Game.Seconds;
        while (!trial.IsWon && trial.Foe == null && Clock.Game.Seconds < start + LongestTrial)
        {
            if (dodges)
                bot.Decide();
            else if (!driver.IsInField)
                GameDriver.Finish(driver.CloseAll());
            for (var i = 0; i < Bot.FramesPerDecision && !trial.IsWon && trial.Foe == null; i++)
                GameDriver.RunFrame();
        }

        trial.Seconds = Clock.Game.Seconds - start;
        return trial;
    }

    /// <summary>Whoever was saved with a new level still has to choose an ability, and would miss the start.</summary>
    private static void AnswerWindows(Bot bot, GameDriver driver)
    {
        for (var frames = 0; frames < FramesToAnswer; frames++)
        {
            if (frames % Bot.FramesPerDecision == 0 && !driver.IsInField)
                bot.Decide();
            GameDriver.RunFrame();
        }
    }

    private sealed record Trial(int Level, int Number, bool Dodges, HeroToll Toll)
    {
        public int Wave { get; set; }
        public bool IsWon { get; set; }
        public double Seconds { get; set; }

        /// <summary>Whose blow killed the hero.</summary>
        public string? Foe { get; set; }

        public void Print()
        {
            var (style, result) = (Dodges ? "dodging" : "standing", IsWon ? "won" : Foe != null ? "lost" : "undecided");
            Console.WriteLine(FormattableString.Invariant($"{Level,5}  {Number,5}  {style,-8}  {result,-9}  {Wave,4}  {Seconds,7:0}")
                + FormattableString.Invariant($"  {100 * Toll.Lost,4:0}%  {100 * Toll.Healed,5:0}%  {100 * Toll.WorstBlow,9:0}%  {Foe}"));
        }
    }
}
