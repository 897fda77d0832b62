using Embermoor.Engine;
using Embermoor.Resources.Pools;

namespace Embermoor.Resources.Tables;

/// <summary>On the root of every effect, projectile and pickup that the battle's table lists.</summary>
public sealed class BattleAssetItem : IdentifiableComponentPoolItem, IGameResource
{
    [Content] private string _id = "";

    public event Action<BattleAssetItem>? DestroyAssetItem;

    [Content(ByCodeOnly = true)]
    public string Id
    {
        get => _id.Length > 0 ? _id : _id = Object.Name;
        set => _id = value;
    }

    protected override string PoolName => Id;

    protected override void OnDestroyed() => DestroyAssetItem?.Invoke(this);
}
