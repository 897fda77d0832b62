using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Talents;
using Embermoor.Services.Monetisation.Adverts;
using Disposable = R3.Disposable;

namespace Embermoor.Meta.Inventory.Equipment;

/// <summary>Manages the equipment that the hero wears, and the stats and abilities that it gives.</summary>
[SetupOrder(9989)]
public sealed partial class EquipmentManager(
    IStateProvider state, ILog log, EventManager eventManager, CommonData definitions, MainConfig config, InventoryManager inventory,
    TalentManager talents, CurrencyManager currencies, LazyDependency<AdvertisementManager> adverts, LazyDependency<ICurrentRun> run)
    : StateManager<EquipmentManagerState>(state, log, eventManager)
{
    /// <summary>The id of the weapon in the hero's hand while he wears none.</summary>
    public const string DefaultWeapon = "knife";

    private static readonly Dictionary<EquipmentType, EquipmentPlace[]> PlacesOf = new()
    {
        [EquipmentType.Armor] = [EquipmentPlace.Armor],
        [EquipmentType.Weapon] = [EquipmentPlace.Weapon],
        [EquipmentType.Ring] = [EquipmentPlace.RingLeft, EquipmentPlace.RingRight],
        [EquipmentType.Pet] = [EquipmentPlace.PetLeft, EquipmentPlace.PetRight],
        [EquipmentType.Taro] =
        [
            EquipmentPlace.Card1, EquipmentPlace.Card2, EquipmentPlace.Card3, EquipmentPlace.Card4,
            EquipmentPlace.Card5, EquipmentPlace.Card6, EquipmentPlace.Card7, EquipmentPlace.Card8,
        ],
        [EquipmentType.Amulet] = [EquipmentPlace.Amulet],
        [EquipmentType.Trophy] = [EquipmentPlace.Trophy],
    };

    private EquipmentState? _weaponOnTrial;

    /// <summary>Raised at every change of the worn equipment, before the event that says what has changed.</summary>
    public event Action? ItemChanged;

    public event Action<EquipmentItemInfo, EquipmentPlace>? ItemEquipped;
    public event Action<EquipmentState, EquipmentPlace>? ItemUnequipped;
    public event Action<EquipmentItemInfo>? ItemUpgraded;

    /// <summary>Calls back whenever something is put on or taken off in this slot, until the returned object is disposed.</summary>
    public IDisposable Watch(EquipmentPlace watched, Action call)
    {
        ItemEquipped += OnEquipped;
        ItemUnequipped += OnUnequipped;
        return Disposable.Create(() =>
        {
            ItemEquipped -= OnEquipped;
            ItemUnequipped -= OnUnequipped;
        });

        void OnEquipped(EquipmentItemInfo item, EquipmentPlace place) => OnChanged(place);
        void OnUnequipped(EquipmentState item, EquipmentPlace place) => OnChanged(place);

        void OnChanged(EquipmentPlace place)
        {
            if (place == watched)
                call();
        }
    }

    /// <summary>Puts a piece of equipment into a slot. Does nothing if the slot is taken.</summary>
    public void Equip(EquipmentItemInfo item, EquipmentPlace place)
    {
        if (!string.IsNullOrEmpty(_state.EquipedItems.GetValueOrDefault(place)))
            return;

        inventory.Equip(item.State);
        _state.EquipedItems[place] = item.State.UniqueID;
        TellAboutChange();
        ItemEquipped?.Invoke(item, place);
        Save();

        var (type, rarity) = (item.Data.Kind.ToString(), item.Data.Rarity.GetRarityId());
        var id = EquipmentDataConverter.GetItemIDWithoutRarityExtension(item.Data.ID, rarity);
        PushEvent(new ItemEquippedEvent(id, rarity, type, item.State.Level));
        if (item.Data.Kind is EquipmentType.Amulet or EquipmentType.Trophy)
            PushEvent(new AmuletTrophyEquippedEvent(item.Data.ID, type));
    }

    public void Unequip(EquipmentPlace place)
    {
        if (GetEquipmentState(place) is not { } piece)
        {
            FreeIfDead(place);
            return;
        }

        inventory.Unequip(piece);
        _state.EquipedItems[place] = null;
        TellAboutChange();
        ItemUnequipped?.Invoke(piece, place);
        Save();
    }

    public void Unequip(string uniqueId)
    {
        if (TryToGetEquipmentPlace(uniqueId, out var place))
            Unequip(place);
    }

    public bool TryToGetEquipmentPlace(string uniqueId, out EquipmentPlace place)
    {
        foreach (var (wornAt, id) in _state.EquipedItems)
        {
            if (id == uniqueId)
            {
                place = wornAt;
                return true;
            }
        }

        place = EquipmentPlace.None;
        return false;
    }

    /// <summary>Finds the first free slot for this type of equipment. False if there is none.</summary>
    public bool CanEquipment(EquipmentType type, out EquipmentPlace place)
    {
        foreach (var candidate in PlacesOf.GetValueOrDefault(type, []))
        {
            if (string.IsNullOrEmpty(_state.EquipedItems.GetValueOrDefault(candidate)))
            {
                place = candidate;
                return true;
            }
        }

        place = EquipmentPlace.None;
        return false;
    }

    public EquipmentState? GetEquipmentState(EquipmentPlace place) => place == EquipmentPlace.Weapon && _weaponOnTrial != null
        ? _weaponOnTrial
        : inventory.GetEquipmentStateByUniqueID(_state.EquipedItems.GetValueOrDefault(place));

    /// <summary>
    /// Counts this weapon as worn, without telling anybody, until the next call. Null ends the trial.
    /// </summary>
    public void TryWeapon(EquipmentState? weapon) => (_weaponOnTrial, _areTotalsOld) = (weapon, true);

    public EquipmentData? GetEquipmentData(EquipmentPlace place) =>
        GetEquipmentState(place) is { } piece && definitions.Equipment.TryGetValue(piece.ID, out var data) ? data : null;

    /// <summary>The worn equipment by slot, in the reverse order of the saved slots.</summary>
    public Dictionary<EquipmentPlace, EquipmentItemInfo> GetEquippedItems()
    {
        var worn = new Dictionary<EquipmentPlace, EquipmentItemInfo>();
        foreach (var place in _state.EquipedItems.Keys.Reverse())
        {
            if (GetEquipmentState(place) is { } piece && definitions.Equipment.TryGetValue(piece.ID, out var data))
                worn.Add(place, new EquipmentItemInfo(data, piece));
        }

        return worn;
    }

    public bool IsExist(string id) => definitions.Equipment.Contains(id);

    /// <summary>Ids of worn pieces that give this ability.</summary>
    public List<string> GetEquipmentWithAbility(string abilityId) =>
    [
        .. _state.EquipedItems.Keys.Select(GetEquipmentData).OfType<EquipmentData>()
            .Where(data => data.Ability.Values.Contains(abilityId)).Select(data => data.ID).Distinct(),
    ];

    /// <summary>Applies the abilities of the hero and of his equipment to the current run.</summary>
    public void UpdateStatsAndAbilities()
    {
        run.Value?.ApplyDefaultCharacterAbilities();
        run.Value?.ApplyAbilitiesFromEquipment();
    }

    protected override void CreateNewState() => _state = new EquipmentManagerState();

    protected override void OnStateLoaded()
    {
        FillCaches();
        foreach (var place in _state.EquipedItems.Keys.ToList())
            FreeIfDead(place);

        CorrectMarks();
        UpdateStatsAndAbilities();
    }

    /// <summary>
    /// Empties a slot whose piece isn't owned any more or has left the definitions. Otherwise, the slot could never be used again.
    /// </summary>
    private void FreeIfDead(EquipmentPlace place)
    {
        if (string.IsNullOrEmpty(_state.EquipedItems.GetValueOrDefault(place)) || GetEquipmentData(place) != null)
            return;

        _state.EquipedItems[place] = null;
        TellAboutChange();
        Save();
    }

    /// <summary>Corrects which pieces are marked as worn. A crash can leave a wrong mark, since pieces are saved before slots.</summary>
    private void CorrectMarks()
    {
        foreach (var (_, piece) in inventory.GetByUniqueIdMap())
        {
            var isWorn = TryToGetEquipmentPlace(piece.UniqueID, out _);
            if (isWorn && !piece.IsEquiped)
                inventory.Equip(piece);
            else if (!isWorn && piece.IsEquiped)
                inventory.Unequip(piece);
        }
    }

    private void TellAboutChange()
    {
        _areTotalsOld = true;
        ItemChanged?.Invoke();
    }
}

public sealed class EquipmentManagerState : TrackingState
{
    /// <summary>Place → unique id of the piece. An emptied place keeps its entry.</summary>
    public Dictionary<EquipmentPlace, string?> EquipedItems { get; } = [];
}
