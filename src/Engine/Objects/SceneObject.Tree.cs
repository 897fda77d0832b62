namespace Embermoor.Engine;

public sealed partial class SceneObject
{
    private readonly List<SceneObject> _children = [];

    public SceneObject? Parent
    {
        get;
        private set => (field, Transform.Parent) = (value, value?.Transform);
    }

    public IReadOnlyList<SceneObject> Children => _children;
    internal List<SceneObject> ChildList => _children;

    /// <summary>The index among the siblings; later ones are drawn on top.</summary>
    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is not { } siblings)
                return;

            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Parent?.ChildrenChanged();
        }
    }

    private List<SceneObject>? Siblings => Parent?._children ?? Scene?.RootList;

    /// <summary>Makes the object a child of another one, or a root of its scene.</summary>
    /// <param name="keepWorldPlacement">False keeps the local values instead.</param>
    public void SetParent(SceneObject? parent, bool keepWorldPlacement = true)
    {
        if (parent == Parent)
            return;

        if (parent?.IsWithin(this) == true)
            throw new InvalidOperationException($"{Path} can't hang below itself.");

        MoveTo(parent, parent == null ? Scene : parent.Scene, keepWorldPlacement);
    }

    /// <summary>Takes the object out of its scene, so that it survives loads that replace scenes.</summary>
    public void KeepAcrossScenes()
    {
        if (World is { } world && Scene != world.Persistent)
            MoveTo(null, world.Persistent, keepWorldPlacement: true);
    }

    private void MoveTo(SceneObject? parent, Scene? scene, bool keepWorldPlacement)
    {
        var (before, world) = (Parent, Transform.World);
        Detach();
        Attach(parent, scene);
        if (keepWorldPlacement)
            Transform.KeepWorldPlacement(world);
        else
            Transform.MarkStale();
        var wasActive = ActiveInScene;
        RefreshActivity();
        if (wasActive && ActiveInScene && parent != before)
            NotifyParentChanged();
    }

    private void NotifyParentChanged()
    {
        for (var i = 0; i < _components.Count; i++)
        {
            if (_components[i].IsLive)
                _components[i].ParentChanged();
        }

        for (var i = 0; i < _children.Count; i++)
            _children[i].NotifyParentChanged();
    }

    /// <summary>Whether this is the given object or one of its descendants.</summary>
    internal bool IsWithin(SceneObject other)
    {
        var at = this;
        while (at != null && at != other)
            at = at.Parent;
        return at != null;
    }

    public SceneObject? Find(string name)
    {
        foreach (var child in _children)
        {
            if (!child._doomed && child.Name == name)
                return child;
        }

        foreach (var child in _children)
        {
            if (!child._doomed && child.Find(name) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Joins a scene for the first time.</summary>
    internal void Enter(SceneObject? parent, Scene? scene = null)
    {
        Attach(parent, parent != null ? parent.Scene : scene ?? World.Current.ActiveScene);
        Transform.MarkStale();
        RefreshActivity();
    }

    internal void Attach(SceneObject? parent, Scene? scene)
    {
        Parent = parent;
        Rectangle?.ForgetSize();
        if (parent != null)
        {
            parent._children.Add(this);
            parent.ChildrenChanged();
        }
        else
        {
            scene?.RootList.Add(this);
        }

        if (Scene != scene)
            SetScene(scene);
    }

    private void Detach()
    {
        Siblings?.Remove(this);
        Parent?.ChildrenChanged();
        Parent = null;
    }

    private void SetScene(Scene? scene)
    {
        Scene = scene;
        foreach (var child in _children)
            child.SetScene(scene);
    }

    private void ChildrenChanged() => (Transform as Rectangle)?.ContentChanged();
}
