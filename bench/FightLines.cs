using Embermoor.Engine;

namespace Bench;

/// <summary>What a <see cref="RealFight"/> costs.</summary>
internal static class FightLines
{
    private const int Runs = 3, StepsBetweenDeaths = 10;

    /// <summary>Game seconds per second with 300 enemies. At least 25.</summary>
    [Line("fight_speed")]
    public static double Speed() => Speed(300);

    /// <summary>At least 6.</summary>
    [Line("fight_1000")]
    public static double SpeedWith1000() => Speed(1000);

    /// <summary>Bytes per step while nobody dies. At most 8.</summary>
    [Line("fight_bytes")]
    public static double StepBytes()
    {
        using var fight = new RealFight(300);
        // Now and then a pool still grows to a new peak.
        return Enumerable.Range(0, 6).Min(_ => Measure.Bytes(10 * Clock.Rate, fight.Step));
    }

    /// <summary>Bytes per death, with its loot and the enemy that comes in its place. At most 10,000.</summary>
    [Line("death_bytes")]
    public static double DeathBytes()
    {
        using var fight = new RealFight(300);
        // Until every pooled body has died once.
        Measure.Once(400, () => Death(fight));
        return Enumerable.Range(0, Runs).Min(_ => Measure.Bytes(120, () => Death(fight)));
    }

    /// <summary>In 30 seconds with deaths and a save, the slowest step over the median, each as its best of all runs. At most 6.</summary>
    [Line("fight_hitch")]
    public static double Hitch()
    {
        const int count = 30 * Clock.Rate;
        var steps = StepTimes(300, count, Step, fight => Measure.Once(60, () => Death(fight)));
        Array.Sort(steps);
        return steps[^1] / steps[count / 2];

        static void Step(RealFight fight, int number)
        {
            if (number % StepsBetweenDeaths == 0)
                fight.KillOne();
            if (number == count / 2)
                fight.Game.StateProvider.Save(async: true);
            fight.Step();
        }
    }

    /// <summary>A step with 400 enemies over one with 200.</summary>
    [Line("growth")]
    public static double Growth() => Speed(200) / Speed(400);

    /// <summary>Draw calls with 400 enemies over those with 100.</summary>
    [Line("draw_growth")]
    public static double DrawGrowth() => Draws(400) / (double)Draws(100);

    private static double Speed(int enemies) =>
        1 / (Clock.Rate * StepTimes(enemies, 10 * Clock.Rate, (fight, _) => fight.Step()).Average());

    /// <summary>Seconds of each step in its best run. All runs are the same fight, and other programs can only slow a step down.</summary>
    private static double[] StepTimes(int enemies, int count, Action<RealFight, int> step, Action<RealFight>? prepare = null)
    {
        var times = new double[count];
        Array.Fill(times, double.MaxValue);
        for (var run = 0; run < Runs; run++)
        {
            using var fight = new RealFight(enemies);
            prepare?.Invoke(fight);
            for (var i = 0; i < count; i++)
                times[i] = Math.Min(times[i], Measure.Once(1, () => step(fight, i)));
        }

        return times;
    }

    private static int Draws(int enemies)
    {
        using var fight = new RealFight(enemies);
        return Rendering.CountBatches();
    }

    private static void Death(RealFight fight)
    {
        fight.KillOne();
        for (var i = 0; i < StepsBetweenDeaths; i++)
            fight.Step();
    }
}
