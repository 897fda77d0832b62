using System.Runtime.CompilerServices;

namespace Embermoor.Engine;

/// <summary>All scenes of a running host, and the update lists of their components.</summary>
internal sealed class World
{
    private readonly CallList _step = new(0), _update = new(1), _late = new(2);
    private readonly Dictionary<Type, int> _orders = [];
    private readonly List<Component> _toStart = [];
    private readonly List<IDestroyable> _doomed = [];
    private readonly List<Scene> _leaving = [], _inOrder = [];
    private readonly Stack<List<Component>> _spareLists = [];

    public World()
    {
        Persistent = new Scene("Persistent", this);
        ActiveScene = new Scene("Empty", this);
        Loaded.Add(ActiveScene);
    }

    public static World Current => Runtime.Current.World;

    /// <summary>In order of loading; the persistent scene is not among them.</summary>
    public List<Scene> Loaded { get; } = [];
    public Scene Persistent { get; }
    public Scene ActiveScene { get; set; }

    /// <summary>Lets a tool keep lists of components without walking the scenes.</summary>
    public Action<Component>? LiveChanged { get; set; }

    public void StartLater(Component component) => _toStart.Add(component);

    /// <summary>Also starts what appears while others are started.</summary>
    public void StartNew()
    {
        for (var i = 0; i < _toStart.Count; i++)
        {
            if (_toStart[i] is { IsLive: true, IsStarted: false } component)
                component.Start();
        }

        _toStart.Clear();
    }

    // JoinCalls has checked the types; a cast in every call would cost as much as many of the calls.
    public void FixedUpdate() => _step.Run(static c => Unsafe.As<IFixedUpdate>(c).FixedUpdate());
    public void Update() => _update.Run(static c => Unsafe.As<IUpdate>(c).Update());
    public void LateUpdate() => _late.Run(static c => Unsafe.As<ILateUpdate>(c).LateUpdate());

    public void JoinCalls(Component component)
    {
        var order = OrderOf(component);
        if (component is IFixedUpdate)
            _step.Add(component, order);
        if (component is IUpdate)
            _update.Add(component, order);
        if (component is ILateUpdate)
            _late.Add(component, order);
    }

    public void LeaveCalls(Component component)
    {
        if (component.CallSlots[0] + component.CallSlots[1] + component.CallSlots[2] == 0)
            return;

        var order = OrderOf(component);
        _step.Remove(component, order);
        _update.Remove(component, order);
        _late.Remove(component, order);
    }

    public void QueueDestroy(IDestroyable thing) => _doomed.Add(thing);

    /// <summary>The scene is removed at the end of the frame, with whatever is added to it until then.</summary>
    public void Leave(Scene scene)
    {
        if (!Loaded.Remove(scene))
            return;

        _leaving.Add(scene);
        foreach (var root in scene.RootList)
            root.Destroy();
    }

    public void DestroyPending()
    {
        foreach (var scene in _leaving)
        {
            foreach (var root in scene.RootList)
                root.Destroy();
        }

        if (_leaving.Remove(ActiveScene))
        {
            if (Loaded.Count == 0)
                Loaded.Add(new Scene("Empty", this));
            ActiveScene = Loaded[^1];
        }

        _leaving.Clear();
        for (var i = 0; i < _doomed.Count; i++)
        {
            if (_doomed[i] is SceneObject o)
                o.DestroyNow();
            else
                ((Component)_doomed[i]).DestroyNow();
        }

        _doomed.Clear();
    }

    public List<Component> BorrowList() => _spareLists.TryPop(out var list) ? list : [];

    public void ReturnList(List<Component> list)
    {
        list.Clear();
        _spareLists.Push(list);
    }

    /// <summary>Everything that was created, active or not.</summary>
    public List<Component> AllCreated()
    {
        var all = new List<Component>();
        foreach (var scene in ScenesInOrder())
        {
            foreach (var root in scene.RootList)
                root.GetAllInChildren(all, inactiveToo: true);
        }

        all.RemoveAll(c => !c.IsCreated);
        return all;
    }

    /// <summary>The persistent one comes last. Valid until the next call.</summary>
    public List<Scene> ScenesInOrder()
    {
        _inOrder.Clear();
        _inOrder.AddRange(Loaded);
        _inOrder.Add(Persistent);
        return _inOrder;
    }

    private int OrderOf(Component component)
    {
        var type = component.GetType();
        if (!_orders.TryGetValue(type, out var order))
            _orders[type] = order = ((OrderAttribute?)Attribute.GetCustomAttribute(type, typeof(OrderAttribute)))?.Order ?? 0;
        return order;
    }
}
