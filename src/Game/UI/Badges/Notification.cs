using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.UI.Badges;

/// <summary>
/// The badge on a button that leads to something new or free. Each colour may have a limit of clicks: when it is reached, the badge is
/// hidden for a cooldown.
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

    /// <summary>The last requested state, which is restored when the badge returns after its cooldown.</summary>
    private bool _isWanted;

    // Set to false when code sets the state or colour before the badge is created. Then the template's start values are not used.
    private bool _needsStartState = true;
    private bool _needsStartColor = true;

    public event Action? OnAwaken;

    /// <summary>Raised when <see cref="IsActive"/> or <see cref="Color"/> has changed, except by the silent methods.</summary>
    public event Action? HasChanges;

    public NotificationPlacement Placement { get; set; }
    public int DisableCooldown { get; set; }

    [Content(ByCodeOnly = true)]
    public int Counter { get; set; }

    /// <summary>The state that listeners see. Setting it doesn't show or hide the badge; <see cref="SetActive"/> does both.</summary>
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

    /// <summary>The colour that listeners see. Setting it doesn't change the badge's look; <see cref="SetViewColor"/> does.</summary>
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

    /// <summary>Replaces the start state of the template, unless the state was set before.</summary>
    public void SetActiveOnAwake(bool isActive)
    {
        if (!_needsStartState)
            return;

        _needsStartState = false;
        SetActiveSilently(isActive);
    }

    /// <summary>Changes the badge's colour and look, without raising <see cref="HasChanges"/>.</summary>
    public void SetViewColor(NotificationIconColor color)
    {
        var settings = _settings.Find(each => each.Color == color) ?? throw new ArgumentException($"{this} has no look for {color}.");
        (_color, _counterBeforeDisable, _icon.Piece) = (color, settings.CounterBeforeDisable, settings.Piece);
    }

    public void SetViewColorSilently(NotificationIconColor color) => SetViewColor(color);

    /// <summary>Replaces the start colour of the template, unless the colour was set before.</summary>
    public void SetColorOnAwake(NotificationIconColor color)
    {
        if (!_needsStartColor)
            return;

        _needsStartColor = false;
        SetViewColor(color);
    }

    public void SetCounter(int counter) => Counter = counter;

    /// <summary>Counts a click on the badge's button. The last click of the limit hides the badge.</summary>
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

    /// <summary>Override this for a badge that follows the state of a feature.</summary>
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
