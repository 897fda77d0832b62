using Embermoor.Engine;

namespace Embermoor.Core.Loading;

/// <summary>
/// A template that a feature adds to the core scene, such as a controller, a factory or a pop-up. Its object lives as long as that scene.
/// </summary>
public sealed class CoreSceneObject : FeatureObject;

/// <summary>Spawns the templates of all <see cref="CoreSceneObject"/>s as its children.</summary>
public sealed class CoreSceneObjectSpawner : Component
{
    protected override void OnCreated()
    {
        foreach (var feature in FeatureObject.All<CoreSceneObject>())
            feature.Template.Spawn(Object);
    }
}
