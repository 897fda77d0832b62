using System.Reflection;
using Embermoor.Engine;
using Embermoor.Resources.Bundles;
using Microsoft.Extensions.DependencyInjection;

namespace Embermoor.Core.Managers;

/// <summary>Finds every manager of the game, creates each once with what its constructor asks for, and sets them up.</summary>
public sealed class CoreLogicManager : IDisposable
{
    private readonly ServiceProvider _services;
    private readonly List<object> _created = [];
    private readonly List<Type> _underConstruction = [];

    /// <param name="collection">Further services for the managers.</param>
    public CoreLogicManager(CoreLogicSettings settings, IServiceCollection? collection = null)
    {
        Time = settings.Time;
        EventManager = settings.EventManager;
        BundlesLoader = settings.BundlesLoader;
        _services = Register(settings, collection ?? new ServiceCollection()).BuildServiceProvider();
        FailedToGetManagerServices = settings.AllData.Container.Count == 0 || !CanCreateManagers();
    }

    /// <summary>
    /// True if the managers could not be created from these definitions. Dispose this object then, and try other definitions.
    /// </summary>
    public bool FailedToGetManagerServices { get; }

    public TimeTool Time { get; }
    public EventManager EventManager { get; }
    public IServiceProvider ServiceProvider => _services;

    /// <summary>Loads the asset bundles that the game downloads after its start.</summary>
    public AssetBundlesLoader BundlesLoader { get; }

    public void SetupManagers()
    {
        foreach (var manager in _services.GetServices<ISetup>().OrderByDescending(OrderOf))
            Blame(manager, manager.Setup);

        LimitWaits();
    }

    public List<ITickable> GetTickables() =>
        [new ClockWatch(Time.GetTimestamp(), LimitWaits), .. _services.GetServices<ITickable>().OrderBy(PriorityOf)];

    /// <summary>Finds a manager or a section of the definitions by its class. Null, with an error in the log, if there is none.</summary>
    public T? GetManager<T>() where T : class
    {
        try
        {
            return _services.GetRequiredService<T>();
        }
        catch (Exception error)
        {
            Debug.LogException(error);
            return null;
        }
    }

    public void Dispose()
    {
        // Not left to the container: it would dispose a manager once for every interface.
        for (var i = _created.Count - 1; i >= 0; i--)
            (_created[i] as IDisposable)?.Dispose();

        _created.Clear();
    }

    private void LimitWaits()
    {
        foreach (var manager in _services.GetServices<IWaiting>())
            Blame(manager, manager.LimitWaits);
    }

    /// <summary>Runs a set-up step of a manager. The exception names the manager, since the cause may be that manager's save.</summary>
    private static void Blame(object manager, Action setUp)
    {
        try
        {
            setUp();
        }
        catch (Exception error) when (!SafeFile.IsDiskFault(error))
        {
            throw new SetupException(manager.GetType(), error);
        }
    }

    private IServiceCollection Register(CoreLogicSettings settings, IServiceCollection given)
    {
        IServiceCollection services = new ServiceCollection();
        foreach (var service in given)
            services.Add(service);

        services.AddSingleton(settings.AllData);
        foreach (var container in settings.AllData.Container)
            services.AddSingleton(container.GetType(), container);

        services.AddSingleton(settings.Config);
        services.AddSingleton(settings.EventManager);
        services.AddSingleton(settings.Log);
        services.AddSingleton(settings.Time);
        services.AddSingleton(new RandomSource(settings.Seed));
        services.AddSingleton(settings.StateProvider);
        services.AddSingleton(settings.BundlesLoader);
        services.AddTransient(typeof(LazyDependency<>));

        var managers = settings.Classes.Where(
            type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IManager)));
        foreach (var manager in ManagerOrder.Sort(managers))
        {
            services.AddSingleton(manager, provider => Create(manager, provider));
            foreach (var face in manager.GetInterfaces())
                services.AddSingleton(face, provider => provider.GetRequiredService(manager));
        }

        return services;
    }

    private object Create(Type manager, IServiceProvider provider)
    {
        if (_underConstruction.Contains(manager))
        {
            var circle = string.Join(" → ", _underConstruction.Append(manager).Select(type => type.Name));
            throw new InvalidOperationException($"Managers need each other to be created: {circle}. Take one as LazyDependency.");
        }

        _underConstruction.Add(manager);
        try
        {
            var instance = ActivatorUtilities.CreateInstance(provider, manager);
            _created.Add(instance);
            return instance;
        }
        finally
        {
            _underConstruction.Remove(manager);
        }
    }

    private bool CanCreateManagers()
    {
        try
        {
            return _services.GetServices<IManager>().Any();
        }
        catch (Exception error)
        {
            Debug.LogException(error);
            Debug.LogError("Make sure that CDN definitions are correct");
            return false;
        }
    }

    private static int OrderOf(ISetup manager) => manager.GetType().GetCustomAttribute<SetupOrder>()?.Order ?? 0;

    private static int PriorityOf(ITickable manager) =>
        manager.GetType().GetCustomAttribute<CoreExecutionPriorityAttribute>()?.Priority ?? 0;
}

public sealed class SetupException(Type manager, Exception error) : Exception($"{manager.Name} can't be set up: {error.Message}", error)
{
    public Type Manager => manager;
}
