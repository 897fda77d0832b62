using Embermoor.Engine;

namespace Embermoor.Core.Startup;

internal static class Singletons
{
    /// <summary>
    /// Creates the component from the template that has the same name as the class or, without such a template, on a new object.
    /// </summary>
    public static T Make<T>() where T : Component, new()
    {
        var name = typeof(T).Name;
        if (Content.Load<Template>(name) is { } template)
            return template.Spawn().GetInChildren<T>(inactiveToo: true)!;

        Debug.Log($"Creating new object for: {name}");
        return new SceneObject($"[{name}]").Add<T>();
    }
}
