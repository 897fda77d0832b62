using Embermoor.Core.Startup;

namespace Embermoor.UI.Badges;

/// <summary>What <see cref="NotificationsManager"/> needs from a badge, to hide it for a cooldown after too many clicks.</summary>
public interface INotification
{
    NotificationPlacement Placement { get; }

    /// <summary>Seconds for which the badge stays hidden once the player has clicked it often enough.</summary>
    int DisableCooldown { get; }

    /// <summary>The number of clicks since the badge was last shown again.</summary>
    int Counter { get; set; }

    void ResetCounter();
}

/// <summary>Shows badges again after their cooldown, which also continues while the game is closed.</summary>
public sealed class NotificationsManager(IStateProvider state, ILog log, EventManager eventManager, TimeTool time)
    : StateManager<NotificationsManagerState>(state, log, eventManager), ITickable
{
    /// <summary>The number of seen offers that are saved. Far fewer can be available at the same time.</summary>
    private const int RememberedOffers = 60;

    /// <summary>The hidden badges, sorted by the time at which they are shown again.</summary>
    private readonly List<(long RespawnTime, INotification Badge)> _hidden = [];

    /// <summary>Registers a badge, and gives it the clicks and the cooldown that were saved for its placement.</summary>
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

    /// <summary>Unregisters a badge. Its saved cooldown is kept.</summary>
    public void RemoveNotification(INotification badge) => _hidden.RemoveAll(entry => entry.Badge == badge);

    /// <summary>Starts a badge's cooldown, unless it is running already.</summary>
    public void DisableNotification(INotification badge)
    {
        var respawnTime = (time.GetTimestamp() + Timestamp.FromSeconds(badge.DisableCooldown)).Value;
        if (!TryHide(badge, respawnTime) || badge.Placement == NotificationPlacement.None || FindSaved(badge) != null)
            return;

        _state.NotificationStates.Add(new NotificationState(badge.Placement, badge.Counter, respawnTime));
        Save();
    }

    /// <summary>Shows the next badge whose cooldown is over, at most one per frame.</summary>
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

    /// <summary>
    /// Whether the player has already seen a new skin or possible upgrade in the inventory. It shows no badge again, even if he could not
    /// afford it in the meantime. The names come from <c>InventoryOffers</c>.
    /// </summary>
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
