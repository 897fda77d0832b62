using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.DevTools.Options;

/// <summary>Anchors the options console to the point of the screen that its pivot gives, two seconds after it was created.</summary>
public sealed class DebugConsoleRootMover : Component
{
    private const double DelaySeconds = 2;

    [Content(Required = true)] private Rectangle _root = null!;
    [Content] private Vector2 _pivot = default;

    protected override void OnCreated() => After(DelaySeconds, () => _root.Pivot = _root.Anchor = _pivot, Clock.Real);
}
