using Embermoor.Engine;

namespace Embermoor.Core.Startup;

internal static class Singletons
{
    /// <summary>From the template that is called like the class, or on an object of its own.</summary>
    public static T Make<T>() where T : Component, new()
    {
        var name = typeof(T).Name;
        if (Content.Load<Template>(name) is { } template)
            return template.Spawn().GetInChildren<T>(inactiveToo: true)!;

        Debug.Log($"Creating new object for: {name}");
        return new SceneObject($"[{name}]").Add<T>();
    }
}
