namespace Embermoor.Engine;

/// <summary>
/// For windows over a paused fight: while it is live, a blurred, dark capture replaces the world, which is not rendered again. Further
/// cameras draw their models in front of it. What lies below it moves on real time, as the window does.
/// </summary>
public sealed class StillBackground : Component, IHasClock
{
    Clock IHasClock.Clock => Clock.Real;

    private protected override void EngineEnabled() => Runtime.Current.DrawSources.BackdropRequests++;
    private protected override void EngineDisabled() => Runtime.Current.DrawSources.BackdropRequests--;
}
