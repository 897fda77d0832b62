using Embermoor.Engine;

namespace Embermoor.Battle.World;

/// <summary>Brings the hero into the core scene.</summary>
public sealed class CoreResourceManager : Component
{
    public Task LoadResourcesAsync() => Task.CompletedTask;
}
