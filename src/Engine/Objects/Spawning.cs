using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Copies of templates and of live objects.</summary>
public static class Spawning
{
    /// <summary>Keeps the original's local transform. Without a parent the copy goes into the active scene.</summary>
    public static SceneObject Spawn(this SceneObject original, SceneObject? parent = null)
    {
        var copy = Copier.Copy(original);
        copy.Enter(parent);
        return copy;
    }

    /// <summary>Places the copy in the world.</summary>
    public static SceneObject Spawn(this SceneObject original, Vector3 position, Quaternion rotation, SceneObject? parent = null)
    {
        var copy = Copier.Copy(original);
        copy.Attach(parent, parent != null ? parent.Scene : World.Current.ActiveScene);
        copy.Transform.SetPositionAndRotation(position, rotation);
        copy.RefreshActivity();
        return copy;
    }

    public static SceneObject Spawn(this Template template, SceneObject? parent = null) => template.Root.Spawn(parent);

    public static SceneObject Spawn(this Template template, Vector3 position, Quaternion rotation, SceneObject? parent = null) =>
        template.Root.Spawn(position, rotation, parent);

    /// <summary>Copies the whole object and returns the copy's component.</summary>
    public static T Spawn<T>(this T original, SceneObject? parent = null) where T : Component =>
        CloneOf(original, original.Object.Spawn(parent));

    public static T Spawn<T>(this T original, Vector3 position, Quaternion rotation, SceneObject? parent = null) where T : Component =>
        CloneOf(original, original.Object.Spawn(position, rotation, parent));

    private static T CloneOf<T>(T original, SceneObject copy) where T : Component
    {
        var place = 0;
        foreach (var component in original.Object.Components)
        {
            if (component == original)
                return (T)copy.Components[place];
            else if (!component.IsPendingDestroy)
                place++;
        }

        throw new InvalidOperationException($"{original} has been destroyed.");
    }
}
