namespace Embermoor.Engine;

public enum LoadMode { Replace, OnTop }

/// <summary>Loads scenes and finds what is in them.</summary>
public static class Scenes
{
    public static Scene Active
    {
        get => World.Current.ActiveScene;
        set => World.Current.ActiveScene = value;
    }

    public static IReadOnlyList<Scene> Loaded => World.Current.Loaded;

    public static Scene? Get(string name) => World.Current.Loaded.Find(s => s.Name == name);

    /// <summary>
    /// Replacing destroys the old scenes at the end of this frame; the new objects appear in the next, so searches never see both.
    /// </summary>
    public static async Task<Scene> Load(string name, LoadMode mode = LoadMode.Replace)
    {
        var world = World.Current;
        var file = Content.Load<SceneFile>(name)
            ?? Bundle.FindScene(name) ?? throw new ArgumentException($"There is no scene \"{name}\".", nameof(name));
        if (mode == LoadMode.Replace)
        {
            foreach (var old in world.Loaded.ToArray())
                world.Leave(old);
        }

        var scene = new Scene(name, world);
        world.Loaded.Add(scene);
        await Frame.Next();
        Fill(scene, file);
        return scene;
    }

    /// <summary>The scene's objects are destroyed at the end of the frame.</summary>
    public static void Unload(Scene scene) => scene.World.Leave(scene);

    /// <summary>The first live component of a class or interface in all scenes, or null.</summary>
    public static T? Find<T>() where T : class
    {
        foreach (var scene in World.Current.ScenesInOrder())
        {
            foreach (var root in scene.RootList)
            {
                if (FindLive<T>(root) is { } found)
                    return found;
            }
        }

        return null;
    }

    public static List<T> FindAll<T>() where T : class
    {
        var found = new List<T>();
        foreach (var scene in World.Current.ScenesInOrder())
        {
            foreach (var root in scene.RootList)
                root.GetAllInChildren(found);
        }

        found.RemoveAll(c => c is Component { IsLive: false } or Component { IsPendingDestroy: true });
        return found;
    }

    public static List<SceneObject> FindAllTagged(string tag)
    {
        var found = new List<SceneObject>();
        foreach (var scene in World.Current.ScenesInOrder())
        {
            foreach (var root in scene.RootList)
                FindAllTagged(root, tag, found);
        }

        return found;
    }

    /// <summary>All objects exist before the first of them is created.</summary>
    internal static void Fill(Scene scene, SceneFile file)
    {
        var woken = scene.World.BorrowList();
        var roots = Copier.Copy(file.Objects);
        foreach (var root in roots)
            root.Attach(null, scene);
        foreach (var root in roots)
        {
            if (root.Active)
                root.MarkActivity(true, woken);
        }

        SceneObject.WakeUp(woken);
        scene.World.ReturnList(woken);
    }

    private static T? FindLive<T>(SceneObject o) where T : class
    {
        if (!o.ActiveInScene || o.IsPendingDestroy)
            return null;

        foreach (var component in o.ComponentList)
        {
            if (component is T found && component.IsLive && !component.IsPendingDestroy)
                return found;
        }

        foreach (var child in o.ChildList)
        {
            if (FindLive<T>(child) is { } found)
                return found;
        }

        return null;
    }

    private static void FindAllTagged(SceneObject o, string tag, List<SceneObject> into)
    {
        if (!o.ActiveInScene || o.IsPendingDestroy)
            return;

        if (o.Tag == tag)
            into.Add(o);
        foreach (var child in o.ChildList)
            FindAllTagged(child, tag, into);
    }
}
