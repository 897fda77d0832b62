using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.DevTools.Options;

/// <summary>Pins the console to a point of the screen, a moment after the scene has come.</summary>
public sealed class DebugConsoleRootMover : Component
{
    private const double DelaySeconds = 2;

    [Content(Required = true)] private Rectangle _root = null!;
    [Content] private Vector2 _pivot = default;

    protected override void OnCreated() => After(DelaySeconds, () => _root.Pivot = _root.Anchor = _pivot, Clock.Real);
}
