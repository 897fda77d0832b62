namespace Embermoor.Engine;

/// <summary>The same loop without window, rendering and sound. Its owner advances the time.</summary>
/// <remarks>
/// Make it inside the test method, with <c>using</c>: it catches what follows every <c>await</c> of the thread, and a
/// test runner that awaits between a constructor and its test would wait for ever.
/// </remarks>
public sealed partial class HeadlessHost : Host
{
    private readonly DateTimeOffset _start;
    private LogEntry? _errorAtEnd;

    /// <param name="data">The folder for everything the game writes; a fresh one, gone at the end, if none is given or open.</param>
    public HeadlessHost(int seed = 1, DateTimeOffset? wallClock = null, string? data = null) : base(data, isTest: true)
    {
        _start = wallClock ?? new DateTimeOffset(2026, 1, 1, 12, 0, 0, TimeSpan.Zero);
        Runtime.Random = new Random(seed);
        var time = Runtime.Time;
        time.SinceStart = () => time.Real.Seconds;
        time.WallClock = () => _start + ClockShift + TimeSpan.FromSeconds(time.Real.Seconds);
    }

    /// <summary>Moves the wall clock only, as if the player had changed it or slept.</summary>
    public TimeSpan ClockShift { get; set; }

    /// <summary>For an owner who counts logged errors himself: they don't fail the host.</summary>
    public bool ToleratesErrors { get; init; }

    /// <summary>Fails when an error is logged that no <see cref="Log.Expect"/> covers.</summary>
    public void RunFrames(int count)
    {
        for (var i = 0; i < count; i++)
            Loop.RunFrame(Runtime);
        FailOn(Log.FirstError);
    }

    public void RunSeconds(double seconds) => RunFrames((int)Clock.FramesFor(seconds));

    /// <summary>Runs until the condition holds; throws when that takes longer than the limit.</summary>
    public void RunUntil(Func<bool> test, double limit = 60)
    {
        // Work on other threads takes real time, which simulated seconds don't measure.
        var patience = System.Diagnostics.Stopwatch.StartNew();
        for (var frames = Clock.FramesFor(limit); !test(); frames--)
        {
            if (frames <= 0 && patience.Elapsed.TotalSeconds > 10)
                throw new TimeoutException($"Still not so after {limit} simulated seconds.");

            RunFrames(1);
            if (frames <= 0)
                Thread.Sleep(1);
        }
    }

    /// <summary>Runs until a task has ended, and passes on its result or failure.</summary>
    public T Wait<T>(Task<T> task, double limit = 60)
    {
        RunUntil(() => task.IsCompleted, limit);
        return task.GetAwaiter().GetResult();
    }

    public void Wait(Task task, double limit = 60)
    {
        RunUntil(() => task.IsCompleted, limit);
        task.GetAwaiter().GetResult();
    }

    /// <summary>Fails on an error that is logged while the game quits, unless an earlier one may be failing the test already.</summary>
    public override void Dispose()
    {
        var wasSound = Log.FirstError == null;
        _errorAtEnd = null;
        base.Dispose();
        if (wasSound)
            FailOn(_errorAtEnd);
    }

    private protected override void OnScenesDestroyed() => _errorAtEnd = Log.FirstError;

    private void FailOn(LogEntry? error)
    {
        if (error != null && !ToleratesErrors)
        {
            throw new InvalidOperationException(
                $"An error was logged. If the test provokes it, say so by Log.Expect.\n{error.Text}\n{error.Stack}");
        }
    }
}
