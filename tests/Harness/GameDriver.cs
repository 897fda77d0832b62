using System.Diagnostics;
using Embermoor.Core.Loading;
using Embermoor.Events;
using Embermoor.Meta.Offers.Views;
using Embermoor.UI.Windows;

namespace Harness;

/// <summary>
/// Plays the real game on the running host, with or without a window. Its tasks go on while the host runs frames; <see cref="Finish"/>
/// runs them for a caller that owns the loop.
/// </summary>
public sealed partial class GameDriver
{
    /// <summary>Seconds that a player would wait for something to appear.</summary>
    private const double Patience = 5;

    public GameCore Game => GameCore.Instance;

    /// <summary>No window, pop-up or blocker is open, and neither the fight nor the input is held.</summary>
    public bool IsInField => WhatHoldsTheGame == null;

    public string? WhatHoldsTheGame =>
        WindowCatalog.TopLayer is { } layer ? $"the open layer {layer.Object.Path}"
        : !Pointer.Enabled ? "an input block"
        : Time.Scale == 0 || Game.PauseManager.IsPaused ? $"a pause ({string.Join(", ", Time.HoldReasons)})"
        : null;

    /// <summary>Unlike a test's host it goes on after a logged error, as the game does for a player.</summary>
    public static void RunFrame() => Loop.RunFrame(Runtime.Current);

    public static void Finish(Task task)
    {
        while (!task.IsCompleted)
            RunFrame();
        task.GetAwaiter().GetResult();
    }

    /// <summary>From the first scene until the loading screen has gone.</summary>
    public async Task StartGame()
    {
        ContentTypes.Add(typeof(GameCore).Assembly);
        await Scenes.Load(ConstDefaults.SceneName.AppStart);
        var screen = Scenes.Find<LoadingScreenController>()!;
        await Until(() => !screen.Object.Active, "the game has started", seconds: 120);
    }

    /// <summary>To another program, or back.</summary>
    public static void SwitchAway(bool away) => Application.Pause(away);

    public async Task Wait(double seconds) => await Frame.Delay(seconds, Clock.Real);

    /// <returns>False when the time ran out first.</returns>
    public async Task<bool> TryUntil(Func<bool> condition, double seconds = Patience)
    {
        // On a host with a window, files are read on other threads while the frames race ahead.
        var stopwatch = Stopwatch.StartNew();
        for (var frames = Clock.FramesFor(seconds); !condition(); frames--)
        {
            if (frames <= 0 && (Runtime.Current.IsSimulated || stopwatch.Elapsed.TotalSeconds > seconds))
                return false;

            await Frame.Next();
        }

        return true;
    }

    /// <param name="what">Completes "waited until …".</param>
    public async Task Until(Func<bool> condition, string what, double seconds = Patience)
    {
        if (!await TryUntil(condition, seconds))
            throw new DriverException($"waited {seconds} seconds in vain until {what}");
    }

    /// <summary>Until it is the topmost window.</summary>
    public async Task<T> WaitFor<T>() where T : Component
    {
        await Until(() => WindowCatalog.Top is T, $"{typeof(T).Name} is open");
        return (T)WindowCatalog.Top!;
    }

    /// <summary>Opens a window as the game's code does. For samples: the bot presses buttons instead.</summary>
    public async Task Show(IWindowData data)
    {
        Game.EventManager.PushEvent(new BattleShowWindowEvent(data));
        await Until(() => WindowCatalog.Open.OfType<BattleWindow>().Any(window => window.DataType == data.GetType()),
            $"{data.WindowName} is open");
    }

    /// <summary>For samples of what opens or closes on an event.</summary>
    public async Task Push<TEvent>(TEvent e) where TEvent : struct, IEvent
    {
        Game.EventManager.PushEvent(e);
        await Frame.Next();
    }

    /// <summary>Presses Escape or, where a choice must be made, clicks one.</summary>
    /// <param name="choice">Which of the controls; counts round.</param>
    public async Task CloseTop(int choice = 0)
    {
        if (WindowCatalog.TopLayer is not { } layer)
            return;

        var frame = layer.Get<WindowFrame>();
        await TryUntil(() => WindowCatalog.TopLayer != layer || frame is null or { IsOpen: true, CanClose: true } || Choices().Count > 0);
        if (WindowCatalog.TopLayer != layer)
            return;

        if (frame is not { CanClose: false })
            await Press(Key.Escape);
        else if (Choices() is { Count: > 0 } choices)
            await Click(choices[choice % choices.Count]);

        // An offer that would be gone for good asks first.
        if (WindowCatalog.TopLayer != layer && WindowCatalog.Top is StarterPackCloseConfirm)
            await Click("CloseConfirm/Yes");
    }

    /// <summary>Closes whatever is open or opens meanwhile.</summary>
    /// <returns>False when the game still isn't back in the field after that time.</returns>
    public async Task<bool> CloseAll(double seconds = 30)
    {
        var end = Clock.Real.Seconds + seconds;
        // Counted for each layer: a choice may open another one, whose closing leads back to the same choices.
        var attempts = new Dictionary<BackLayer, int>();
        while (Clock.Real.Seconds < end)
        {
            // The next window of the queue takes a few frames to come.
            if (IsInField && !await TryUntil(() => !IsInField, 0.1))
                return true;

            if (WindowCatalog.TopLayer is { } layer)
                await CloseTop(attempts[layer] = attempts.GetValueOrDefault(layer, -1) + 1);
            await TryUntil(() => IsInField, 0.3);
        }

        return false;
    }
}

/// <summary>The game didn't do what a player would have expected.</summary>
public sealed class DriverException(string message) : Exception(message);
