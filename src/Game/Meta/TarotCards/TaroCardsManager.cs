using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;

namespace Embermoor.Meta.TarotCards;

/// <summary>Lists the player's tarot cards, and whether they can be upgraded. The cards themselves are stored in the inventory.</summary>
public sealed class TaroCardsManager(
    IStateProvider state, ILog log, EventManager eventManager, CommonData definitions, InventoryManager inventory,
    EquipmentManager equipment, CurrencyManager currencies)
    : Manager(state, log, eventManager)
{
    public bool HasUpgradableCards => GetCardsData().Values.Any(info => info.CanBeUpgraded);
    public bool HasNewCards => GetCardsData().Keys.Any(card => card.State.IsNew);

    public Dictionary<EquipmentItemInfo, TaroCardItemInfo> GetCardsData() =>
        CreateCardsDict([.. inventory.GetEquipmentSorting(byRarity: true).Where(item => item.Data.Kind == EquipmentType.Taro)]);

    public Dictionary<EquipmentItemInfo, TaroCardItemInfo> GetCardsDict(bool equipped) =>
        GetCardsData().Where(card => card.Key.State.IsEquiped == equipped).ToDictionary();

    /// <summary>The data of these cards, as if the player had one of each.</summary>
    public Dictionary<EquipmentItemInfo, TaroCardItemInfo> GetCardsDataByIds(IEnumerable<string> ids) =>
        CreateCardsDict([.. ids.Where(IsCard).Select(inventory.CreateEquipmentItemInfo)]);

    /// <summary>
    /// Creates the list of cards to show. While a better card of a family can be upgraded, common cards of that family are not listed
    /// (unless worn), but count as its progress.
    /// </summary>
    public Dictionary<EquipmentItemInfo, TaroCardItemInfo> CreateCardsDict(IReadOnlyList<EquipmentItemInfo> cards)
    {
        var shown = new Dictionary<EquipmentItemInfo, TaroCardItemInfo>();
        var hidden = new HashSet<EquipmentItemInfo>();
        var listed = cards.DistinctBy(object (card) => card.Data.Rarity == Rarity.Common && !card.State.IsEquiped ? card.Data.ID : card);
        foreach (var card in listed)
        {
            var family = GetCommonCardId(card.Data.ID, card.Data.Rarity);

            // An upgrade uses up the first ones. A common card counts as one of its own parts.
            var parts = cards.Where(part => part.Data.ID == family).OrderBy(part => part != card).ThenBy(part => part.State.IsEquiped);
            var info = CreateInfo(card, [.. parts]);
            shown.Add(card, info);
            if (card.Data.ID != family && !card.Data.IsMaxRarity)
                hidden.UnionWith(info.UpgradeParts);
        }

        foreach (var card in hidden.Where(card => !card.State.IsEquiped))
            shown.Remove(card);

        return shown;
    }

    /// <summary>The id of the common card of the same family, which upgrades use up. Null if the family has none.</summary>
    public string? GetCommonCardId(string id, Rarity rarity)
    {
        var common = id.Replace(rarity.GetRarityUnderscoredId(), Rarity.Common.GetRarityUnderscoredId(), StringComparison.Ordinal);
        return equipment.IsExist(common) ? common : null;
    }

    public void ToggleCardsNewState(bool isNew)
    {
        foreach (var (card, info) in GetCardsData())
        {
            inventory.SetNew(card.State, isNew);
            foreach (var part in info.UpgradeParts)
                inventory.SetNew(part.State, isNew);
        }
    }

    private bool IsCard(string id) => definitions.Equipment.TryGetValue(id, out var data) && data.Kind == EquipmentType.Taro;

    private TaroCardItemInfo CreateInfo(EquipmentItemInfo card, List<EquipmentItemInfo> parts)
    {
        var ladder = definitions.TaroUpgradeData;
        var tier = ladder.TakeWhile(row => (Rarity)row.Rareness != card.Data.Rarity).Count();
        var (rule, next) = (ladder.ElementAtOrDefault(tier), ladder.ElementAtOrDefault(tier + 1));
        var canRise = rule != null && next != null
            && parts.Count >= rule.CardsToUpgrade && currencies.CanSpend(CurrencyType.Soft, rule.Cost);
        return new TaroCardItemInfo(parts, rule, next, canRise);
    }
}
