using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;

namespace Embermoor.Meta.Fusion;

/// <summary>Fuses three equal pieces of equipment into one of the next rarity.</summary>
public sealed class FusionManager(
    IStateProvider state, ILog log, EventManager eventManager, InventoryManager inventory, EquipmentManager equipment, ItemsManager items,
    CommonData definitions)
    : Manager(state, log, eventManager)
{
    public const int PiecesNeeded = 3;

    private readonly Dictionary<string, string> _results = definitions.Fusion.ToDictionary(row => row.From, row => row.To);

    public event Action<EquipmentItemInfo>? ItemMerged;

    public static bool CanMerge(IReadOnlyList<EquipmentItemInfo> pieces) => pieces.Count == PiecesNeeded;

    /// <summary>The sort priority of a piece: 1 if the list has enough pieces like this one for a fusion, else 0.</summary>
    public static int GetCountPriority(IEnumerable<EquipmentItemInfo> pieces, EquipmentItemInfo piece) =>
        pieces.Where(other => other.Data.ID == piece.Data.ID).Skip(PiecesNeeded - 1).Any() ? 1 : 0;

    /// <summary>Whether the player has three equal pieces, with or without a recipe for them.</summary>
    public bool CanMergeAny() => GetIdsOwnedThrice().Any();

    /// <summary>Whether the player has three equal pieces and there is a recipe for them.</summary>
    public bool CanFuseAny() => GetIdsOwnedThrice().Any(HasFusion);

    public bool HasFusion(string id) => _results.ContainsKey(id);

    public IInventoryItemData GetMergedItemData(EquipmentItemInfo piece) => items.InventoryItemsData[_results[piece.Data.ID]];

    /// <summary>All pieces that have a recipe. Those that can be fused now come first.</summary>
    public IReadOnlyList<EquipmentItemInfo> GetEquipmentForFuse()
    {
        var candidates = inventory.GetEquipment().Where(piece => HasFusion(piece.Data.ID)).ToList();
        var byId = candidates.ToLookup(piece => piece.Data.ID);
        return
        [
            .. candidates.OrderByDescending(piece => GetCountPriority(byId[piece.Data.ID], piece))
                .ThenByDescending(piece => InventoryManager.GetPriority(piece.Data.Rarity))
                .ThenByDescending(piece => InventoryManager.GetPriority(piece.Data.Kind))
                .ThenByDescending(piece => piece.Data.Name, StringComparer.Ordinal),
        ];
    }

    /// <summary>Fuses three pieces into one. The result gets the highest of their levels, and is worn if one of them was.</summary>
    /// <param name="pieces">Three owned pieces of one definition.</param>
    public EquipmentItemInfo Merge(IReadOnlyList<EquipmentItemInfo> pieces)
    {
        var item = new InventoryItem(GetMergedItemData(pieces[0]).ID, pieces.Max(piece => piece.State.Level));
        EquipmentItemInfo result = null!;
        StateProvider.SaveTogether(() =>
        {
            result = inventory.CreateEquipmentItemInfo((EquipmentState)inventory.AddItem(item, invokeSave: true)!);
            var place = RemoveAll(pieces);
            if (place != EquipmentPlace.None)
                equipment.Equip(result, place);

            ItemMerged?.Invoke(result);
            PushEvent<ItemMergedEvent>();
            PushEvent(new CraftFusedEvent(item.Id));
        });
        return result;
    }

    private IEnumerable<string> GetIdsOwnedThrice() =>
        inventory.GetEquipment().CountBy(piece => piece.Data.ID).Where(same => same.Value >= PiecesNeeded).Select(same => same.Key);

    /// <returns>The place of the last piece that was worn, if any.</returns>
    private EquipmentPlace RemoveAll(IReadOnlyList<EquipmentItemInfo> pieces)
    {
        var freed = EquipmentPlace.None;
        foreach (var piece in pieces)
        {
            if (equipment.TryToGetEquipmentPlace(piece.State.UniqueID, out var place))
                equipment.Unequip(freed = place);

            inventory.RemoveEquipment(piece.State);
        }

        return freed;
    }
}
