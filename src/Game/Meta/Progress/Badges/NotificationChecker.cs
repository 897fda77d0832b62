using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;

namespace Embermoor.Meta.Progress.Badges;

/// <summary>Watches one feature for something to collect. A feature that is still locked never has anything.</summary>
public abstract class NotificationChecker(NotificationType type, TabsTypes feature) : IDisposable
{
    private readonly int _unlockLevel = feature.GetUnlockLevel();
    private Action? _stopWatching;

    /// <summary>Raised when the result of <see cref="Check"/> may have changed.</summary>
    public event Action? OnChange;

    public NotificationType Type => type;

    protected GameCore Game { get; } = GameCore.Instance;
    protected abstract bool IsAnythingWaiting { get; }

    public bool Check() => Game.BattleManager.Progression.Level >= _unlockLevel && IsAnythingWaiting;

    public virtual void Init() => Watch<LevelChangedEvent>();

    public virtual void Dispose() => _stopWatching?.Invoke();

    protected void RaiseChange() => OnChange?.Invoke();

    /// <param name="handler">Called instead of raising <see cref="OnChange"/>.</param>
    protected void Watch<T>(Action<T>? handler = null) where T : struct, IEvent
    {
        var events = Game.EventManager;
        handler ??= _ => RaiseChange();
        events.SubscribeTo(handler);
        _stopWatching += () => events.UnSubscribeFrom(handler);
    }
}
