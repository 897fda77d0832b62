using Embermoor.Engine;

namespace Embermoor.Core.Startup;

public abstract class InjectableComponent : Component, IInjectableComponent;

/// <summary>Injects services into all <see cref="IInjectableComponent"/>s on the same object.</summary>
public sealed class InjectableGameObject : Component
{
    protected override void OnCreated()
    {
        foreach (var component in Object.GetAll<IInjectableComponent>())
            SceneInjector.InjectComponent(GlobalServiceProvider.Current!, component);
    }
}
