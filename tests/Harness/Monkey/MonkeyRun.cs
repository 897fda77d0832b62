using System.Numerics;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Hero;
using Harness.Saves;

namespace Harness.Monkey;

/// <summary>
/// Plays at random from a save of some age, kills the game again and again, and reports what went wrong. A seed repeats it.
/// </summary>
public sealed class MonkeyRun(int seed, SaveAge age, MonkeyReport report)
{
    /// <summary>The roulette can stop on "upgrade" many times in a row, and takes seconds for each.</summary>
    private const double SecondsToGetFree = 120;

    /// <summary>A new player's first minutes are played with keys and pointer alone.</summary>
    private const double MinutesWithoutShortcuts = 4;

    private static readonly Vector2[] Directions = [Vector2.UnitY, Vector2.UnitX, -Vector2.UnitY, -Vector2.UnitX];

    private readonly Random _random = new(seed * 3 + (int)age);
    private DateTimeOffset _wallClock = new(2026, 1, 1, 18, 0, 0, TimeSpan.Zero);
    private PurchaseLedger? _ledger, _previousLedger;
    private BackLayer? _topLayer;
    private bool _hasPreset;

    /// <summary>The clock was moved between the last life and this one.</summary>
    private bool _hasClockJumped;
    private long _frames;

    public IReadOnlyList<IGoods> Goods { get; init; } = Discovery.CreateAll<IGoods>();

    /// <summary>Called after each start of the game.</summary>
    public Action<GameCore>? OnStarted { get; init; }

    private UsageCounts Usage => field ??= new UsageCounts(_random);
    private WrongClock WrongClock => field ??= new WrongClock(_random);
    private bool MayTakeShortcuts => age != SaveAge.New || _frames > Clock.FramesFor(MinutesWithoutShortcuts * 60);

    public void Play(double minutes)
    {
        using var folder = new SaveFolder();
        var end = Clock.FramesFor(minutes * 60);
        while (_frames < end)
            PlayUntilKilled(folder, Math.Min(end - _frames, RandomLifeFrames()));
        // Once more, to see what the last kill has left.
        PlayUntilKilled(folder, frames: null);
    }

    /// <summary>Now and then so few that the game is still loading, or enough for a whole run of waves.</summary>
    private long RandomLifeFrames() => _random.Next(8) switch
    {
        0 when _hasPreset => _random.Next(1, 90),
        < 5 => _random.Next(10, 90) * Clock.Rate,
        _ => _random.Next(90, 600) * Clock.Rate,
    };

    /// <param name="frames">Null ends as soon as the game has started and the hero is free.</param>
    private void PlayUntilKilled(SaveFolder folder, long? frames)
    {
        using var host = new HeadlessHost(_random.Next(), _wallClock, folder.Root) { ToleratesErrors = true };
        // The same in every configuration, so that a seed repeats there too.
        Device.IsDeveloperBuild = true;
        Log.MinimumLevel = LogLevel.Warning;
        Log.OnWritten += OnLogged;
        var play = PlayAsync(host, actsAtRandom: frames != null);
        var endsAfterPayment = _random.Next(2) == 0;
        for (var left = frames ?? long.MaxValue; left > 0 && !play.IsCompleted && !Runtime.Current.QuitRequested; left--)
        {
            GameDriver.RunFrame();
            _frames++;
            // A purchase is at its most fragile in the frames right after it.
            if (Observe() && endsAfterPayment && _random.Next(3) == 0)
                left = Math.Min(left, 1 + _random.Next(40));
        }

        if (play.Exception?.InnerException is { } error)
            report.AddFault(error is DriverException ? error.Message : error.ToString());

        _wallClock = Time.WallClock;
        End(host, folder);
        // What was bought for a limited time would rightly be gone.
        if (_previousLedger is null or { IsEmpty: true } && _random.Next(3) == 0)
        {
            _wallClock += WrongClock.IsWrong ? WrongClock.Turn() : MonkeyHands.RandomClockJump(_random);
            _previousLedger?.MayBringGifts = true;
            _hasClockJumped = true;
        }
    }

    private void End(Host host, SaveFolder folder)
    {
        _ledger?.Count();
        if (Runtime.Current.QuitRequested)
        {
            Note("quits the game");
            _ledger?.ExpectEverything();
        }
        else
        {
            Note("kills the game");
            report.Kills++;
            _ledger?.ForgetUnsavedPayments();
            folder.Kill(host);
        }

        // A life that was too short to count anything may still have moved dates, if it was at another time.
        (_previousLedger, _ledger) = (_ledger ?? (_hasClockJumped ? null : _previousLedger), null);
        _hasClockJumped = false;
    }

    private async Task PlayAsync(HeadlessHost host, bool actsAtRandom)
    {
        var driver = new GameDriver();
        await driver.StartGame();
        if (!_hasPreset)
            SavePresets.Apply(driver.Game, age);
        _hasPreset = true;
        _ledger = new PurchaseLedger(driver.Game, Goods, _previousLedger);
        report.KillsCompared += _ledger.IsComparable ? 1 : 0;
        foreach (var fault in _previousLedger?.FindFaults(_ledger) ?? [])
            report.AddFault(fault);
        OnStarted?.Invoke(driver.Game);

        var hands = new MonkeyHands(driver, host, _random, Usage, BeforeAction);
        do
        {
            // The game notices a new time in the next frame.
            await driver.Wait(0.1);
            foreach (var fault in WrongClock.FindWhatStaysShut(driver.Game))
                report.AddFault(fault);
            if (actsAtRandom)
                await FollowHabits(hands);
            for (var actions = actsAtRandom ? _random.Next(100) : 0; actions > 0; actions--)
                await hands.Act(MayTakeShortcuts);
            Note("closes what is open, and walks");
            if (await TryGetFree(driver))
                continue;

            report.Stuck++;
            throw new DriverException($"stuck: {driver.WhatHoldsTheGame ?? "the hero doesn't walk"}");
        }
        while (actsAtRandom);
    }

    /// <summary>What random actions alone would never add up to.</summary>
    private async Task FollowHabits(MonkeyHands hands)
    {
        if (MayTakeShortcuts && _random.Next(10) == 0)
            await hands.FightForLong();
        if (_random.Next(WrongClock.IsWrong ? 2 : 15) == 0)
            await hands.MoveClock(WrongClock.Turn());
    }

    /// <summary>Closes what is open until the hero follows the keys again.</summary>
    private static async Task<bool> TryGetFree(GameDriver driver)
    {
        var end = Clock.Real.Seconds + SecondsToGetFree;
        for (var attempt = 0; await driver.CloseAll(end - Clock.Real.Seconds); attempt++)
        {
            driver.Walk(Directions[attempt % Directions.Length]);
            await driver.Wait(0.1);
            var before = WalkingHeroPosition();
            await driver.Wait(0.3);
            driver.Walk(default);
            if ((WalkingHeroPosition() - before)?.Length() > 0.2f)
                return true;
        }

        return false;
    }

    private static Vector3? WalkingHeroPosition() =>
        Scenes.Find<BattleController>()?.PlayerController is { IsLive: true, State: PlayerState.Move } hero
            ? hero.Transform.Position
            : null;

    /// <returns>Whether something was paid for in this frame.</returns>
    private bool Observe()
    {
        if (WindowCatalog.TopLayer != _topLayer)
            report.WindowsSeen.UnionWith(WindowCatalog.Open.Select(window => window.GetType()));
        _topLayer = WindowCatalog.TopLayer;
        if (_ledger == null)
            return false;

        foreach (var fault in _ledger.NegativeBalances)
            report.AddFault(fault);
        var before = _ledger.Payments;
        _ledger.Update();
        report.Payments += _ledger.Payments - before;
        return _ledger.Payments > before;
    }

    private void OnLogged(LogEntry entry)
    {
        if (entry.Level < LogLevel.Error)
            return;

        report.Errors++;
        report.AddFault($"logged: {entry.Text}");
    }

    private void BeforeAction(string action)
    {
        _ledger?.CountUnlessPaid();
        Note(action);
    }

    private void Note(string action) => report.Note($"{age} save, {_frames / (double)Clock.Rate:0.00} s: {action}");
}
