namespace Embermoor.Engine;

/// <summary>
/// For windows over a stopped fight: while it is live, the world behind the interface is a blurred, dark still, and nothing of it is
/// drawn again. Further cameras show their models in front of it.
/// </summary>
public sealed class StillBackground : Component
{
    private protected override void EngineEnabled() => Runtime.Current.DrawSources.BackdropRequests++;
    private protected override void EngineDisabled() => Runtime.Current.DrawSources.BackdropRequests--;
}
