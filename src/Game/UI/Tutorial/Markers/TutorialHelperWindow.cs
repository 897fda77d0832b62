using Embermoor.Engine;

namespace Embermoor.UI.Tutorial.Markers;

/// <summary>
/// Tells the tutorial, within half a second, that its window has opened or closed. All standard window frames have this component.
/// </summary>
public sealed class TutorialHelperWindow : Component
{
    private const double PollSeconds = 0.5;

    [Content] private string _windowName = "";

    private bool _wasOpen;

    /// <summary>The name of the window. By default the name of the object.</summary>
    public string WindowName => _windowName.Length > 0 ? _windowName : Name;

    private bool IsOpen => Object.ActiveInScene && Get<Canvas>() is not { Enabled: false };

    public void ForceOpen() => RunningTutorial.Manager?.SetOpenWindow(WindowName);

    protected override void OnStarted()
    {
        if (RunningTutorial.Manager == null)
            return;

        Report();
        Clock.Real.Every(PollSeconds, Report, this);
    }

    protected override void OnDestroyed()
    {
        var name = WindowName;
        if (RunningTutorial.Manager is { } tutorial)
            Clock.Real.After(0, () => tutorial.SetCloseWindow(name));
    }

    private void Report()
    {
        if (IsOpen == _wasOpen)
            return;

        _wasOpen = IsOpen;
        if (_wasOpen)
            ForceOpen();
        else
            RunningTutorial.Manager?.SetCloseWindow(WindowName);
    }
}
