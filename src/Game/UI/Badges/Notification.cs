using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.UI.Badges;

/// <summary>
/// The dot on a button behind which something waits. A colour may have a limit of clicks: after that many the badge hides for its
/// cool-down, and then returns by itself.
/// </summary>
public class Notification : Component, INotification
{
    [Content(Required = true)] private Image _icon = null!;
    [Content] private List<NotificationViewSettings> _settings = [];
    [Content] private NotificationIconColor _startUpColor = NotificationIconColor.Red;
    [Content] private bool _startState = false;

    private NotificationIconColor _color;
    private int _counterBeforeDisable = NotificationViewSettings.NoLimit;
    private bool _isActive;

    /// <summary>What was last asked for, even while the clicks are used up.</summary>
    private bool _isWanted;

    // Code may speak before the badge is created, and then holds over the template.
    private bool _needsStartState = true;
    private bool _needsStartColor = true;

    public event Action? OnAwaken;

    /// <summary><see cref="IsActive"/> or <see cref="Color"/> has changed, and not silently.</summary>
    public event Action? HasChanges;

    public NotificationPlacement Placement { get; set; }
    public int DisableCooldown { get; set; }

    [Content(ByCodeOnly = true)]
    public int Counter { get; set; }

    /// <summary>What it reports. <see cref="SetActive"/> also shows or hides it.</summary>
    [Content(ByCodeOnly = true)]
    public bool IsActive
    {
        get => _isActive;
        set
        {
            _needsStartState = false;
            Report(ref _isActive, value);
        }
    }

    /// <summary>What it reports. <see cref="SetViewColor"/> also changes its look.</summary>
    [Content(ByCodeOnly = true)]
    public NotificationIconColor Color
    {
        get => _color;
        set
        {
            _needsStartColor = false;
            Report(ref _color, value);
        }
    }

    private bool HasLimit => _counterBeforeDisable != NotificationViewSettings.NoLimit;
    private bool IsUsedUp => HasLimit && Counter >= _counterBeforeDisable;

    private static NotificationsManager Manager => GameCore.Instance.NotificationsManager;

    public void SetActive(bool isActive)
    {
        _needsStartState = false;
        if (TryShow(isActive))
            IsActive = isActive;
    }

    public void SetActiveSilently(bool isActive)
    {
        if (TryShow(isActive))
            _isActive = Object.Active;
    }

    /// <summary>Takes the place of the template's start state, unless that is settled already.</summary>
    public void SetActiveOnAwake(bool isActive)
    {
        if (!_needsStartState)
            return;

        _needsStartState = false;
        SetActiveSilently(isActive);
    }

    /// <summary>Always silent.</summary>
    public void SetViewColor(NotificationIconColor color)
    {
        var settings = _settings.Find(each => each.Color == color) ?? throw new ArgumentException($"{this} has no look for {color}.");
        (_color, _counterBeforeDisable, _icon.Piece) = (color, settings.CounterBeforeDisable, settings.Piece);
    }

    public void SetViewColorSilently(NotificationIconColor color) => SetViewColor(color);

    /// <summary>Takes the place of the template's start colour, unless that is settled already.</summary>
    public void SetColorOnAwake(NotificationIconColor color)
    {
        if (!_needsStartColor)
            return;

        _needsStartColor = false;
        SetViewColor(color);
    }

    public void SetCounter(int counter) => Counter = counter;

    /// <summary>Counts a click on its button.</summary>
    public void IncrementCounter()
    {
        if (!HasLimit)
            return;

        Counter++;
        if (!IsUsedUp)
            return;

        Manager.DisableNotification(this);
        Object.Active = false;
        IsActive = false;
    }

    public void ResetCounter()
    {
        if (!HasLimit)
            return;

        Counter = 0;
        SetActiveSilently(_isWanted);
    }

    /// <summary>For a badge that follows a feature by itself.</summary>
    protected virtual void Subscribe() { }
    protected virtual void Unsubscribe() { }

    protected override void OnCreated()
    {
        Subscribe();
        SetActiveOnAwake(_startState);
        SetColorOnAwake(_startUpColor);
        Manager.AddNotification(this);
        if (IsUsedUp)
            Object.Active = _isActive = false;

        OnAwaken?.Invoke();
    }

    protected override void OnDestroyed()
    {
        if (Application.IsQuitting)
            return;

        Unsubscribe();
        Manager.RemoveNotification(this);
    }

    /// <returns>False when it stays hidden because its clicks are used up.</returns>
    private bool TryShow(bool isWanted)
    {
        _isWanted = isWanted;
        Object.Active = isWanted && !IsUsedUp;
        return !(isWanted && IsUsedUp);
    }

    private void Report<T>(ref T reported, T value)
    {
        if (EqualityComparer<T>.Default.Equals(reported, value))
            return;

        reported = value;
        HasChanges?.Invoke();
    }
}
