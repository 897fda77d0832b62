using System.Reflection;

namespace Embermoor.Core.Startup;

/// <summary>A component that wants services. It marks one of its own non-public methods with <see cref="Inject"/>.</summary>
public interface IInjectableComponent;

[AttributeUsage(AttributeTargets.Method)]
public sealed class Inject : Attribute;

/// <summary>Calls a method of a component with services as arguments. The game itself asks <see cref="GameCore"/> instead.</summary>
public static class SceneInjector
{
    private static readonly Dictionary<Type, Injection?> Injections = [];

    /// <summary>
    /// Calls the component's method with the attribute <see cref="Inject"/>. A service that doesn't exist is passed as null.
    /// </summary>
    public static void InjectComponent(IServiceProvider provider, object component)
    {
        var type = component.GetType();
        if (!Injections.TryGetValue(type, out var injection))
            Injections[type] = injection = Find(type);

        injection?.Method.Invoke(
            component, BindingFlags.DoNotWrapExceptions, null, [.. injection.Services.Select(provider.GetService)], null);
    }

    private static Injection? Find(Type type)
    {
        var method = type.GetMethods(BindingFlags.Instance | BindingFlags.NonPublic)
            .FirstOrDefault(method => method.IsDefined(typeof(Inject)));
        return method == null ? null : new Injection(method, [.. method.GetParameters().Select(parameter => parameter.ParameterType)]);
    }

    private sealed record Injection(MethodInfo Method, Type[] Services);
}
