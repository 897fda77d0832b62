using System.Numerics;
using Embermoor.Engine;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Spawning;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.UI.World;

/// <summary>A pool of one kind of bars that hang over fighters.</summary>
internal sealed class BarPool<T>(string template, string container, CancellationToken until) where T : Component
{
    private readonly IdentifiableComponentPoolTable<AssetItem> _items = new(new AssetItemsSpawnFactory(), container, until);

    public async Task<T> TakeAsync(SceneObject parent)
    {
        var item = await _items.GetItemAsync(template);
        var bar = item?.Get<T>() ?? throw new InvalidOperationException($"{template} is no {typeof(T).Name}");
        bar.Object.SetParent(parent, keepWorldPlacement: false);
        bar.Transform.LocalPosition = Vector3.Zero;
        return bar;
    }

    /// <summary>Detaches an idle bar from its fighter, who may be destroyed.</summary>
    public void PutAway(T bar) => bar.Object.SetParent(_items.Container, keepWorldPlacement: false);
}
