using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Modes.RecurringEvents.Views;

/// <summary>Days, hours and minutes that are left. It reads the wall clock, so it runs while the game is paused.</summary>
public sealed class EventCountdown : Component
{
    [Content(Required = true)] private Label _time = null!;
    [Content] private bool _showsSeconds = false;

    /// <summary>Text key that replaces the numbers when the time is up.</summary>
    [Content] private string _timeIsUpKey = "";

    private Func<TimeSpan>? _getRemaining;
    private bool _isUp;

    public event Action? Finished;

    public void Show(Func<TimeSpan> getRemaining)
    {
        _getRemaining = getRemaining;
        _isUp = getRemaining() <= TimeSpan.Zero;
        Refresh();
    }

    protected override void OnCreated() => Every(1, Refresh);

    private void Refresh()
    {
        if (_getRemaining == null)
            return;

        var (left, wasUp) = (_getRemaining(), _isUp);
        _isUp = left <= TimeSpan.Zero;
        _time.Text = _isUp ? GetTimeIsUpText() : left.ToString(_showsSeconds ? @"dd\:hh\:mm\:ss" : @"dd\:hh\:mm");
        if (_isUp && !wasUp)
            Finished?.Invoke();
    }

    private string GetTimeIsUpText() => _timeIsUpKey.Length > 0 ? Translations.Get(_timeIsUpKey) : "";
}
