using Embermoor.Engine;
using Embermoor.Resources.Pools;

namespace Embermoor.Resources.Tables;

/// <summary>Gives an effect, projectile or pickup the id by which the battle's table lists it. Belongs on the template's root.</summary>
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
