namespace Embermoor.Engine;

/// <summary>Authored data. All users share one instance, so it holds no per-user state.</summary>
public abstract class Asset : IDestroyable
{
    /// <summary>The file name without its last extension.</summary>
    public string Name { get; internal set; } = "";

    public bool IsDestroyed { get; private set; }

    /// <summary>Called once after all members have been read.</summary>
    protected internal virtual void OnLoaded() { }

    internal void Release() => IsDestroyed = true;

    public override string ToString() => $"{Name} [{GetType().Name}]";
}

/// <summary>An object tree that is copied into scenes. The original belongs to no scene and gets no callbacks.</summary>
public sealed class Template : Asset
{
    internal Template() { }

    public SceneObject Root { get; internal set; } = null!;
}

/// <summary>The objects of a scene, as read from its file.</summary>
public sealed class SceneFile(List<SceneObject> objects) : Asset
{
    internal List<SceneObject> Objects { get; } = objects;
}
