using Embermoor.Core.Startup;
using Embermoor.Meta.Inventory.Equipment;

namespace Embermoor.Meta.Inventory;

/// <summary>The equipment and materials that the player owns.</summary>
[SetupOrder(9991)]
public sealed class InventoryManager(IStateProvider state, ILog log, EventManager eventManager, ItemsManager items)
    : StateManager<InventoryState>(state, log, eventManager)
{
    // Only items that have a definition. A saved item whose definition was removed stays in the save, but isn't listed.
    private readonly List<EquipmentItemInfo> _equipment = [];
    private readonly List<MaterialItemInfo> _materials = [];
    private readonly Dictionary<string, EquipmentState> _byUniqueId = [];

    public event Action? OnItemsAdd;
    public event Action? OnItemsRemove;
    public event Action<IInventoryItemData>? OnInventoryItemAdded;
    public event Action<IInventoryItemData>? OnInventoryItemRemoved;

    public static int GetPriority(Rarity rarity) => (int)rarity;

    public static int GetPriority(EquipmentType type) => type switch
    {
        EquipmentType.Weapon => 5,
        EquipmentType.Armor => 4,
        EquipmentType.Ring => 3,
        EquipmentType.Pet => 2,
        EquipmentType.Amulet => 1,
        _ => 0,
    };

    public static bool IsEquipment(IInventoryItemData item) => item is EquipmentData;

    public IReadOnlyList<MaterialItemInfo> GetMaterials() => _materials;
    public IReadOnlyList<EquipmentItemInfo> GetEquipment() => _equipment;
    public IReadOnlyDictionary<string, EquipmentState> GetByUniqueIdMap() => _byUniqueId;
    public EquipmentState? GetEquipmentStateByUniqueID(string? id) => id == null ? null : _byUniqueId.GetValueOrDefault(id);
    public IInventoryItemData? GetInventoryItemData(string id) => items.GetItemDataById(id);

    /// <param name="invokeSave">False if the caller adds several items and saves once at the end, as <see cref="AddItems"/> does.</param>
    /// <returns>The new piece or the changed stack. Null for an unknown id, and for items that other managers store.</returns>
    public IInventoryItemState? AddItem(InventoryItem item, bool invokeSave)
    {
        if (items.GetItemDataById(item.Id) is not { } data)
            return null;

        // The id of the definition, since the id of a random set would give another item at each call.
        IInventoryItemState? added = data switch
        {
            EquipmentData equipment => AddEquipment(equipment, item.Value),
            MaterialData => AddMaterials(data.ID, item.Value),
            _ => null,
        };
        OnInventoryItemAdded?.Invoke(data);
        if (!invokeSave)
            return added;

        OnItemsAdd?.Invoke();
        Save();
        if (data is EquipmentData { Kind: EquipmentType.Quest })
            StateProvider.Save(async: true);

        return added;
    }

    public void AddItems(IEnumerable<InventoryItem> newItems)
    {
        foreach (var item in newItems)
            AddItem(item, invokeSave: false);

        OnItemsAdd?.Invoke();
        Save();
    }

    public EquipmentState AddEquipment(EquipmentData data, int level)
    {
        var piece = Create(data, level);
        _state.Equipment.Add(piece);
        _byUniqueId.Add(piece.UniqueID, piece);
        _equipment.Add(new EquipmentItemInfo(data, piece));
        Save();
        PushEvent(new EquipmentAddedEvent(data.Rarity));
        return piece;
    }

    public MaterialState AddMaterials(string id, int count)
    {
        if (!_state.Materials.TryGetValue(id, out var stack))
        {
            _state.Materials[id] = stack = new MaterialState { ID = id };
            if (items.InventoryItemsData.GetValueOrDefault(id) is MaterialData data)
                _materials.Add(new MaterialItemInfo(data, stack));
        }

        stack.Quantity += count;
        Save();
        return stack;
    }

    /// <summary>Removes a piece of equipment from the inventory. The caller has to take it off the hero first.</summary>
    public void RemoveEquipment(EquipmentState piece)
    {
        if (Forget(piece) is not { } removed)
            return;

        OnInventoryItemRemoved?.Invoke(removed);
        OnItemsRemove?.Invoke();
        Save();
    }

    /// <summary>Removes materials. The caller has to check that there are enough.</summary>
    public void RemoveMaterials(string id, int count)
    {
        if (_state.Materials.TryGetValue(id, out var stack) && (stack.Quantity -= count) < 1)
        {
            _state.Materials.Remove(id);
            _materials.RemoveAll(info => info.State == stack);
        }

        OnItemsRemove?.Invoke();
        Save();
    }

    /// <summary>Removes the items that the player hands in for a quest: item id → count. A count below 1 removes one item.</summary>
    public void RemoveQuestItems(IReadOnlyDictionary<string, int> counts)
    {
        foreach (var (id, count) in counts)
        {
            foreach (var piece in _state.Equipment.Where(piece => piece.ID == id).Take(Math.Max(count, 1)).ToList())
                Forget(piece);
        }

        OnItemsRemove?.Invoke();
        Save();
    }

    /// <summary>Marks a piece as worn, and no longer as new. Only the equipment manager calls this, since it knows the slots.</summary>
    public void Equip(EquipmentState piece) => SetEquipped(piece, true);

    /// <summary>Marks a piece as not worn. Only the equipment manager calls this, since it knows the slots.</summary>
    public void Unequip(EquipmentState piece) => SetEquipped(piece, false);

    public void SetNew(EquipmentState piece, bool isNew)
    {
        piece.IsNew = isNew;
        Save();
    }

    public int ItemCount(string id) => items.InventoryItemsData.GetValueOrDefault(id) switch
    {
        EquipmentData => _state.Equipment.Count(piece => piece.ID == id),
        MaterialData => _state.Materials.TryGetValue(id, out var stack) ? stack.Quantity : 0,
        _ => 0,
    };

    public bool IsEquippedBy(string id) => _state.Equipment.Exists(piece => piece.ID == id && piece.IsEquiped);

    /// <summary>Sorts the equipment by rarity and then by type, or the other way round; the most valuable pieces come first.</summary>
    public List<EquipmentItemInfo> GetEquipmentSorting(bool byRarity)
    {
        var sorted = byRarity
            ? _equipment.OrderByDescending(RarityOf).ThenByDescending(TypeOf)
            : _equipment.OrderByDescending(TypeOf).ThenByDescending(RarityOf);
        return [.. sorted.ThenByDescending(info => info.Data.Name, StringComparer.Ordinal)];

        static int RarityOf(EquipmentItemInfo info) => GetPriority(info.Data.Rarity);
        static int TypeOf(EquipmentItemInfo info) => GetPriority(info.Data.Kind);
    }

    /// <summary>The items of which the player has exactly two, so one too few for a fusion.</summary>
    public List<EquipmentData> GetMergeItems(IReadOnlySet<EquipmentType> types, IReadOnlySet<Rarity> rarities) =>
    [
        .. _equipment.Select(info => info.Data)
            .Where(data => types.Contains(data.Kind) && rarities.Contains(data.Rarity))
            .GroupBy(data => data.ID)
            .Where(same => same.Count() == 2)
            .Select(same => same.First()),
    ];

    public EquipmentItemInfo CreateEquipmentItemInfo(EquipmentState piece) => new((EquipmentData)items.InventoryItemsData[piece.ID], piece);

    /// <summary>Creates a piece for a preview, which isn't added to the inventory.</summary>
    public EquipmentItemInfo CreateEquipmentItemInfo(string id)
    {
        var data = (EquipmentData)items.InventoryItemsData[id];
        return new EquipmentItemInfo(data, Create(data, level: 1));
    }

    public MaterialItemInfo CreateInventoryItemInfo(MaterialState stack) => new((MaterialData)items.InventoryItemsData[stack.ID], stack);

    protected override void CreateNewState()
    {
        _state = new InventoryState { HasLargeLevels = true };
        MarkStateChanged();
    }

    protected override void OnStateLoaded()
    {
        foreach (var stack in _state.Materials.Values)
        {
            if (items.InventoryItemsData.GetValueOrDefault(stack.ID) is MaterialData data)
                _materials.Add(new MaterialItemInfo(data, stack));
        }

        if (!_state.HasLargeLevels)
            ConvertLevels();

        foreach (var piece in _state.Equipment)
        {
            _byUniqueId[piece.UniqueID] = piece;
            if (items.InventoryItemsData.GetValueOrDefault(piece.ID) is EquipmentData data)
                _equipment.Add(new EquipmentItemInfo(data, piece));
        }
    }

    /// <summary>Rounds up, so that each piece keeps at least what was paid for.</summary>
    private void ConvertLevels()
    {
        foreach (var piece in _state.Equipment)
        {
            var isSmall = items.InventoryItemsData.GetValueOrDefault(piece.ID) is EquipmentData { Kind: EquipmentType.Ring or EquipmentType.Trophy };
            piece.Level = 1 + (int)MathF.Ceiling((piece.Level - 1) / (isSmall ? 3f : 2f));
        }

        _state.HasLargeLevels = true;
        MarkStateChanged();
    }

    private static EquipmentState Create(EquipmentData data, int level) => new() { ID = data.ID, Rarity = data.Rarity, Level = level };

    private void SetEquipped(EquipmentState piece, bool isEquipped)
    {
        piece.IsEquiped = isEquipped;
        piece.IsNew &= !isEquipped;
        Save();
    }

    private EquipmentData? Forget(EquipmentState piece)
    {
        if (!_state.Equipment.Remove(piece))
            return null;

        _byUniqueId.Remove(piece.UniqueID);
        var index = _equipment.FindIndex(info => info.State == piece);
        if (index < 0)
            return null;

        var data = _equipment[index].Data;
        _equipment.RemoveAt(index);
        return data;
    }
}
