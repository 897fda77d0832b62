namespace Embermoor.Engine;

/// <summary>A set of root objects that are loaded and unloaded together.</summary>
public sealed class Scene
{
    internal Scene(string name, World world) => (Name, World) = (name, world);

    public string Name { get; }
    public IReadOnlyList<SceneObject> Roots => RootList;
    internal World World { get; }
    internal List<SceneObject> RootList { get; } = [];
}
