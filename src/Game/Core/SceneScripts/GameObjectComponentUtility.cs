using Embermoor.Engine;

namespace Embermoor.Core.SceneScripts;

/// <summary>Fills a reference to a component that is empty or was destroyed, and leaves any other alone.</summary>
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
