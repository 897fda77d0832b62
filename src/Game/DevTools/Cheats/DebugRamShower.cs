/*
 * SetShown switches a memory panel, and while it is on, Write refreshes the figures every five
 * seconds by the real clock.
 */
using Embermoor.Engine;

namespace Embermoor.DevTools.Cheats;

/// <summary>Shows the device's free, used and total memory on the battle screen.</summary>
public sealed class DebugRamShower : Component
{
    private const string TextFormat = "Available RAM: {0:0.0}mb\nUsedOnDevice: {1:0.0}mb\nTotal RAM: {2:0.0}";
    private const double RefreshSeconds = 5, Megabyte = 1 << 20;

    [Content(Required = true)] private SceneObject _panel = null!;
    [Content(Required = true)] private Label _text = null!;

    private IDisposable? _refresh;

    public bool IsShown => _panel.Active;

    public void SetShown(bool isShown)
    {
        // Ends the earlier timer first, so that showing the panel twice doesn't leave two running.
        _refresh?.Dispose();
        (_panel.Active, _text.Text) = (isShown, "");
        if (!isShown)
            return;

        // Fills the text that was just emptied, without waiting for the timer.
        Write();
        _refresh = Every(RefreshSeconds, Write, Clock.Real);
    }

    private void Write()
    {
        // Both are in megabytes; used memory is their difference.
        var (available, total) = (Device.FreeMemory / Megabyte, Device.TotalMemory / Megabyte);
        _text.Text = string.Format(TextFormat, available, total - available, total);
    }
}
