using System.Diagnostics.CodeAnalysis;
using Embermoor.Meta.Economy.Rewards;

namespace Embermoor.Meta.Shop.Packs;

/// <summary>Holds the packs of one kind, and turns a pack into a reward. Granting it is up to the shop.</summary>
public class PackSystem<TKey, T>(IReadOnlyDictionary<TKey, T> packs)
{
    public IReadOnlyDictionary<TKey, T> Packs => packs;

    public T GetData(TKey id) => packs[id];
    public bool TryGetData(TKey id, [MaybeNullWhen(false)] out T data) => packs.TryGetValue(id, out data);
    public virtual RewardItems GetReward(T data) => RewardItems.Empty;
}

/// <summary>Base class for packs that are sold through the store.</summary>
public abstract class StorePackSystem<T>(IEnumerable<T> packs) : PackSystem<string, T>(packs.ToDictionary(pack => pack.ID))
    where T : StoreEntity
{
    public T? GetItemByProductId(string productId) => Packs.Values.FirstOrDefault(pack => pack.ProductStoreId == productId);
}
