namespace Embermoor.Engine;

/// <summary>A named node with a transform, components and children.</summary>
public sealed partial class SceneObject : IDestroyable
{
    private readonly List<Component> _components = [];
    private bool _active = true;

    /// <summary>Makes an empty object in the active scene, or below a parent.</summary>
    public SceneObject(string name, SceneObject? parent = null) : this(name, flat: parent?.Transform is Rectangle)
    {
        Enter(parent);
    }

    /// <summary>Makes an object outside every scene: a prototype, or a copy that has not entered yet.</summary>
    internal SceneObject(string name, bool flat)
    {
        Name = name;
        Transform = flat ? new Rectangle(this) : new Transform(this);
    }

    public string Name { get; set; }
    public string Tag { get; set; } = "";
    public Transform Transform { get; }

    /// <summary>The transform of an interface object; null for others.</summary>
    public Rectangle? Rectangle => Transform as Rectangle;

    public Scene? Scene { get; private set; }
    internal World? World => Scene?.World;

    /// <summary>The index of a layer in the <see cref="LayerTable"/>. Affects this object only, not its children.</summary>
    public int Layer
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            for (var i = 0; i < _components.Count; i++)
                _components[i].LayerChanged();
        }
    }

    /// <summary>The object's own flag. See <see cref="ActiveInScene"/>.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value)
                return;

            _active = value;
            RefreshActivity();
        }
    }

    /// <summary>Active together with all its parents, and in a scene.</summary>
    public bool ActiveInScene { get; private set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>Destroyed in this frame, itself or through a parent: searches, layout and the pointer already skip it.</summary>
    public bool IsPendingDestroy
    {
        get
        {
            for (var o = this; o != null; o = o.Parent)
            {
                if (o._doomed)
                    return true;
            }

            return false;
        }
    }

    /// <summary>Like <see cref="IsPendingDestroy"/>, but ignoring the parents.</summary>
    internal bool IsPendingDestroySelf => _doomed;

    private bool _doomed;

    /// <summary>Set only while the object is copied.</summary>
    internal SceneObject? Clone { get; set; }

    /// <summary>Names from the root down, for messages.</summary>
    public string Path => Parent == null ? Name : $"{Parent.Path}/{Name}";

    public IReadOnlyList<Component> Components => _components;
    internal List<Component> ComponentList => _components;

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Component component)
    {
        component.Object = this;
        _components.Add(component);
        if (ActiveInScene)
        {
            component.Create();
            component.RefreshLive();
            NotifySiblings();
        }

        return component;
    }

    /// <summary>Carried out at the end of the frame, children included. Calling it twice is harmless.</summary>
    public void Destroy()
    {
        if (_doomed || IsDestroyed)
            return;

        _doomed = true;
        Parent?.ChildrenChanged();
        if (World is { } world)
            world.QueueDestroy(this);
        else
            DestroyNow();
    }

    internal void Forget(Component component)
    {
        _components.Remove(component);
        if (ActiveInScene)
            NotifySiblings();
    }

    private void NotifySiblings()
    {
        for (var i = 0; i < _components.Count; i++)
            _components[i].SiblingsChanged();
    }

    internal void DestroyNow()
    {
        if (IsDestroyed)
            return;

        Active = false;
        DestroyTree();
        Detach();
    }

    private void DestroyTree()
    {
        while (_components.Count > 0)
            _components[0].DestroyNow();
        for (var i = 0; i < _children.Count; i++)
            _children[i].DestroyTree();
        IsDestroyed = true;
    }

    public override string ToString() => Path;
}
