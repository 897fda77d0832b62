namespace Embermoor.Engine;

/// <summary>Which values are written as <c>#Name</c> or <c>@name</c>.</summary>
internal static class References
{
    public static bool IsReference(Type type) => IsInTree(type) || typeof(Asset).IsAssignableFrom(type)
        || type == typeof(VectorImage) || type == typeof(Font) || type == typeof(SpriteAtlas);

    /// <summary>An object, its transform or one of its components, which may also be asked for by an interface of the game.</summary>
    public static bool IsInTree(Type type) => type == typeof(SceneObject)
        || typeof(Component).IsAssignableFrom(type) || typeof(Transform).IsAssignableFrom(type)
        || type.IsInterface && !type.IsGenericType && type.Namespace?.StartsWith("System", StringComparison.Ordinal) != true;

    /// <summary>The object itself, its transform, or the first component of a class on it.</summary>
    public static object? On(SceneObject found, Type wanted)
    {
        if (wanted == typeof(SceneObject))
            return found;

        if (wanted.IsInstanceOfType(found.Transform))
            return found.Transform;

        foreach (var component in found.Components)
        {
            if (wanted.IsInstanceOfType(component))
                return component;
        }

        return null;
    }
}
