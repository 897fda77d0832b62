using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.DevTools;

/// <summary>Shows the frame rate since the chapter was last loaded, and how many frames took a thirtieth of a second or longer.</summary>
public sealed class FPSCounterBattle : Component, IUpdate
{
    [Content(Required = true)] private Label _fpsText = null!;
    [Content(Required = true)] private Label _fpsMaxText = null!;
    [Content(Required = true)] private Label _fpsMinText = null!;
    [Content(Required = true)] private Label _fpsAverageText = null!;
    [Content(Required = true)] private Label _lagCountText = null!;

    public void Update()
    {
        if (Clock.Real.Frames % Clock.Rate != 0 || GameCore.Instance is not { IsInitialized: true } game)
            return;

        var fps = game.Analytics.AnalyticsFps;
        _fpsText.Text = $"FPS {fps.FramesPerSec}";
        _fpsMaxText.Text = $"MAX {fps.FramesPerSecMax}";
        _fpsMinText.Text = $"MIN {fps.FramesPerSecMin}";
        _fpsAverageText.Text = $"AVG {fps.FramesPerSecAvg}";
        _lagCountText.Text = $"LAG {fps.LagCount}";
    }
}
