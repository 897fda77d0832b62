using Embermoor.Engine;

namespace Embermoor.Core.SceneScripts;

/// <summary>
/// Methods that find or add a component for a reference that is null or whose component was destroyed. Any other reference stays as it is.
/// </summary>
public static class GameObjectComponentUtility
{
    public static void TryGetComponentIfNull<T>(this SceneObject owner, ref T? component) where T : Component
    {
        if (!component.Exists())
            component = owner.Get<T>();
    }

    public static void TryGetComponentInChildrenIfNull<T>(this SceneObject owner, ref T? component) where T : Component
    {
        if (!component.Exists())
            component = owner.GetInChildren<T>();
    }

    public static void TryAddComponentIfNull<T>(this SceneObject owner, ref T? component) where T : Component, new()
    {
        if (!component.Exists())
            component = owner.Get<T>() ?? owner.Add<T>();
    }
}
