using Embermoor.Core.Startup;

namespace Embermoor.UI.Badges;

/// <summary>A badge, as far as its cool-down goes.</summary>
public interface INotification
{
    NotificationPlacement Placement { get; }

    /// <summary>In seconds.</summary>
    int DisableCooldown { get; }

    /// <summary>Clicks since it last returned.</summary>
    int Counter { get; set; }

    void ResetCounter();
}

/// <summary>Brings badges back after their cool-down, also over a restart.</summary>
public sealed class NotificationsManager(IStateProvider state, ILog log, EventManager eventManager, TimeTool time)
    : StateManager<NotificationsManagerState>(state, log, eventManager), ITickable
{
    /// <summary>Far more than can be open at a time.</summary>
    private const int RememberedOffers = 60;

    /// <summary>The earliest first; those of one time in the order in which they came.</summary>
    private readonly List<(long RespawnTime, INotification Badge)> _hidden = [];

    /// <summary>Gives a new badge the clicks and the cool-down that were saved for its placement.</summary>
    public void AddNotification(INotification badge)
    {
        if (FindSaved(badge) is not { } saved)
            return;

        badge.Counter = saved.Counter;
        var respawnTime = time.Limit(saved.RespawnTime, Timestamp.FromSeconds(badge.DisableCooldown).Value);
        _state.NotificationStates[_state.NotificationStates.IndexOf(saved)] = saved with { RespawnTime = respawnTime };
        MarkStateChanged();
        TryHide(badge, respawnTime);
    }

    /// <summary>What was saved for it stays.</summary>
    public void RemoveNotification(INotification badge) => _hidden.RemoveAll(entry => entry.Badge == badge);

    /// <summary>Starts its cool-down, unless that runs already.</summary>
    public void DisableNotification(INotification badge)
    {
        var respawnTime = (time.GetTimestamp() + Timestamp.FromSeconds(badge.DisableCooldown)).Value;
        if (!TryHide(badge, respawnTime) || badge.Placement == NotificationPlacement.None || FindSaved(badge) != null)
            return;

        _state.NotificationStates.Add(new NotificationState(badge.Placement, badge.Counter, respawnTime));
        Save();
    }

    /// <summary>One badge a frame at most.</summary>
    public void Tick(Timestamp now)
    {
        if (_hidden is not [var (respawnTime, badge), ..] || now.Value < respawnTime)
            return;

        _hidden.RemoveAt(0);
        if (FindSaved(badge) is { } saved)
        {
            _state.NotificationStates.Remove(saved);
            Save();
        }

        badge.ResetCounter();
    }

    /// <summary>What he has seen and left calls the player no more, even if he could not pay for it in the meantime.</summary>
    public bool IsSeen(string offer) => _state.SeenOffers.Contains(offer);

    public void SetSeen(IReadOnlyCollection<string> offers)
    {
        _state.SeenOffers = [.. _state.SeenOffers.Except(offers).Concat(offers).TakeLast(RememberedOffers)];
        MarkStateChanged();
    }

    protected override void CreateNewState() => _state = new NotificationsManagerState();

    private NotificationState? FindSaved(INotification badge) =>
        badge.Placement == NotificationPlacement.None ? null : _state.NotificationStates.Find(saved => saved.Placement == badge.Placement);

    private bool TryHide(INotification badge, long respawnTime)
    {
        if (_hidden.Exists(entry => entry.Badge == badge))
            return false;

        _hidden.Insert(_hidden.FindLastIndex(entry => entry.RespawnTime <= respawnTime) + 1, (respawnTime, badge));
        return true;
    }
}
