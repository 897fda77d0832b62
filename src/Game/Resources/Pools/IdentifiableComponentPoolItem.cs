using Embermoor.Engine;

namespace Embermoor.Resources.Pools;

/// <summary>A scene object that goes back to the pool of its name instead of being destroyed.</summary>
public abstract class IdentifiableComponentPoolItem : Component, IIdentifiablePoolItem
{
    private Action<string, IIdentifiablePoolItem>? _callback;

    protected abstract string PoolName { get; }

    public virtual void SetReturnCallback(Action<string, IIdentifiablePoolItem> callback) => _callback = callback;

    public virtual void ReturnToPool() => _callback?.Invoke(PoolName, this);

    public virtual void SetActive(bool value)
    {
        if (this.Exists())
            Object.Active = value;
    }

    void IIdentifiablePoolItem.Destroy()
    {
        if (this.Exists())
            Object.Destroy();
    }
}
