namespace Embermoor.Core.Startup;

/// <summary>Combines several service providers. A service comes from the first one that has it.</summary>
public sealed class ChainServiceProvider(params IServiceProvider[] providers) : IServiceProvider
{
    public object? GetService(Type serviceType)
    {
        foreach (var provider in providers)
        {
            if (provider.GetService(serviceType) is { } service)
                return service;
        }

        return null;
    }
}

/// <summary>Holds the services that <see cref="InjectableGameObject"/> gives to scene components.</summary>
public static class GlobalServiceProvider
{
    public static IServiceProvider? Current { get; set; }
}
