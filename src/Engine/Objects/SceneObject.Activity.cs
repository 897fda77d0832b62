namespace Embermoor.Engine;

public sealed partial class SceneObject
{
    /// <summary>Propagates a change of the active flag, the parent or the scene down the hierarchy.</summary>
    internal void RefreshActivity()
    {
        var active = _active && !IsDestroyed && Scene != null && (Parent?.ActiveInScene ?? true);
        if (active == ActiveInScene)
            return;

        var changed = World!.BorrowList();
        MarkActivity(active, changed);
        if (active)
        {
            WakeUp(changed);
        }
        else
        {
            for (var i = 0; i < changed.Count; i++)
                changed[i].RefreshLive();
        }

        World!.ReturnList(changed);
        Parent?.ChildrenChanged();
    }

    /// <summary>All are created before the first is enabled: parents before children, components in order.</summary>
    internal static void WakeUp(List<Component> components)
    {
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i].Object.ActiveInScene)
                components[i].Create();
        }

        for (var i = 0; i < components.Count; i++)
            components[i].RefreshLive();
    }

    internal void MarkActivity(bool active, List<Component> changed)
    {
        ActiveInScene = active;
        changed.AddRange(_components);
        for (var i = 0; i < _children.Count; i++)
        {
            if (_children[i]._active && _children[i].ActiveInScene != active)
                _children[i].MarkActivity(active, changed);
        }
    }
}
