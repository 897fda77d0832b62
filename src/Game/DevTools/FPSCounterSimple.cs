using System.Globalization;
using Embermoor.Engine;

namespace Embermoor.DevTools;

/// <summary>Shows the frame rate of the last frame alone, so that a single hitch is seen.</summary>
public sealed class FPSCounterSimple : Component, IUpdate
{
    [Content(Required = true)] private Label _fpsText = null!;

    public void Update()
    {
        // Time.Delta is always 1/60 s; only the drawn frames vary.
        var rate = Rendering.LastFrameSeconds > 0 ? (int)(1 / Rendering.LastFrameSeconds) : 0;
        Span<char> text = stackalloc char[11];
        rate.TryFormat(text, out var length, provider: CultureInfo.InvariantCulture);
        _fpsText.SetText(text[..length]);
    }
}
