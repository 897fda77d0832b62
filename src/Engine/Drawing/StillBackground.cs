namespace Embermoor.Engine;

/// <summary>
/// For windows over a paused fight: while it is live, a blurred, dark capture replaces the world, which is not rendered again. Further
/// cameras draw their models in front of it.
/// </summary>
public sealed class StillBackground : Component
{
    private protected override void EngineEnabled() => Runtime.Current.DrawSources.BackdropRequests++;
    private protected override void EngineDisabled() => Runtime.Current.DrawSources.BackdropRequests--;
}
