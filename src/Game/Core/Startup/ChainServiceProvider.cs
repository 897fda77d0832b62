namespace Embermoor.Core.Startup;

/// <summary>Asks several containers in order; the first that knows the service answers.</summary>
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

/// <summary>The services that scene components get.</summary>
public static class GlobalServiceProvider
{
    public static IServiceProvider? Current { get; set; }
}
