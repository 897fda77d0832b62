namespace Embermoor.Engine;

public sealed partial class SceneObject
{
    /// <summary>The first component of a class or interface on this object.</summary>
    public T? Get<T>() where T : class
    {
        for (var i = 0; i < _components.Count; i++)
        {
            if (_components[i] is T found)
                return found;
        }

        return null;
    }

    public void GetAll<T>(List<T> into) where T : class
    {
        for (var i = 0; i < _components.Count; i++)
        {
            if (_components[i] is T found)
                into.Add(found);
        }
    }

    public List<T> GetAll<T>() where T : class
    {
        var found = new List<T>();
        GetAll(found);
        return found;
    }

    /// <summary>The first one here or below, depth first.</summary>
    public T? GetInChildren<T>(bool inactiveToo = false) where T : class
    {
        if (_doomed || !(inactiveToo || ActiveInScene))
            return null;

        if (Get<T>() is { } here)
            return here;

        for (var i = 0; i < _children.Count; i++)
        {
            if (_children[i].GetInChildren<T>(inactiveToo) is { } found)
                return found;
        }

        return null;
    }

    public void GetAllInChildren<T>(List<T> into, bool inactiveToo = false) where T : class
    {
        if (_doomed || !(inactiveToo || ActiveInScene))
            return;

        GetAll(into);
        for (var i = 0; i < _children.Count; i++)
            _children[i].GetAllInChildren(into, inactiveToo);
    }

    public List<T> GetAllInChildren<T>(bool inactiveToo = false) where T : class
    {
        var found = new List<T>();
        GetAllInChildren(found, inactiveToo);
        return found;
    }

    /// <summary>The nearest one here or above.</summary>
    public T? GetInParents<T>() where T : class
    {
        for (var o = this; o != null; o = o.Parent)
        {
            if (o.Get<T>() is { } found)
                return found;
        }

        return null;
    }
}
