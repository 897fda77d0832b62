using Embermoor.Engine;

namespace Embermoor.Core.Loading;

/// <summary>A controller, factory or pop-up that lives as long as the core scene.</summary>
public sealed class CoreSceneObject : FeatureObject;

/// <summary>Spawns every <see cref="CoreSceneObject"/> below itself.</summary>
public sealed class CoreSceneObjectSpawner : Component
{
    protected override void OnCreated()
    {
        foreach (var feature in FeatureObject.All<CoreSceneObject>())
            feature.Template.Spawn(Object);
    }
}
