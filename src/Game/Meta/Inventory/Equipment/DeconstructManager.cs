using Embermoor.Core.Startup;
using Embermoor.Meta.Economy.Rewards;

namespace Embermoor.Meta.Inventory.Equipment;

/// <summary>Dismantles a piece of equipment for a refund: what its levels cost, and a base that triples with each rarity.</summary>
public sealed class DeconstructManager(
    IStateProvider state, ILog log, EventManager eventManager, InventoryManager inventory, EquipmentManager equipment,
    RewardsManager rewards)
    : Manager(state, log, eventManager)
{
    private const string Source = "destruct";
    private const int RarityFactor = 3, BaseCrystals = 500, BaseScrolls = 2;

    private EquipmentItemInfo? _currentItem;

    public event Action? OnItemsDeconstruct;

    public int SoftCount { get; private set; }
    public int ScrollCount { get; private set; }
    public RewardItems RewardItems { get; private set; } = RewardItems.Empty;

    /// <summary>What dismantling this piece pays.</summary>
    public (int Crystals, int Scrolls) GetRefund(EquipmentItemInfo item)
    {
        var levels = Enumerable.Range(1, item.State.Level).Select(equipment.GetProgressionData).ToList();
        var factor = (int)Math.Round(Math.Pow(RarityFactor, (int)item.Data.Rarity));
        return (levels.Sum(level => level.SoftPrice) + factor * BaseCrystals, levels.Sum(level => level.ScrollPrice) + factor * BaseScrolls);
    }

    /// <summary>Selects a piece and works out its refund.</summary>
    public void SetCurrentItem(EquipmentItemInfo item)
    {
        _currentItem = item;
        (SoftCount, ScrollCount) = GetRefund(item);
        RewardItems = GetRewards(item.Data.Kind);
    }

    /// <summary>Removes the selected piece and pays its refund in one step.</summary>
    /// <returns>False if the piece can't be dismantled, or is gone already.</returns>
    public bool Deconstruct()
    {
        if (_currentItem is not { Data.IsDismantlable: true } item || inventory.GetEquipmentStateByUniqueID(item.State.UniqueID) == null)
            return false;

        _currentItem = null;
        var rarity = item.Data.Rarity.GetRarityId();
        var id = EquipmentDataConverter.GetItemIDWithoutRarityExtension(item.Data.ID, rarity);
        StateProvider.SaveTogether(() =>
        {
            equipment.Unequip(item.State.UniqueID);
            inventory.RemoveEquipment(item.State);
            PushEvent<ItemDeconstructedEvent>();
            PushEvent(new ItemDismantledEvent(id, rarity, item.Data.Kind.ToString()));
            rewards.ApplyReward(RewardItems, Source, RewardAcquiringSource.Free);
        });
        OnItemsDeconstruct?.Invoke();
        return true;
    }

    private RewardItems GetRewards(EquipmentType type)
    {
        var reward = new RewardItems();
        reward.AddSoftCurrency(SoftCount);
        if (equipment.GetScrollByType(type) is { } scroll)
            reward.AddMaterials(scroll, ScrollCount);

        return reward;
    }
}
