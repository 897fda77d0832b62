using Embermoor.Engine;

namespace Embermoor.Core.Startup;

public abstract class InjectableComponent : Component, IInjectableComponent;

/// <summary>Hands services to the injectable components beside it.</summary>
public sealed class InjectableGameObject : Component
{
    protected override void OnCreated()
    {
        foreach (var component in Object.GetAll<IInjectableComponent>())
            SceneInjector.InjectComponent(GlobalServiceProvider.Current!, component);
    }
}
