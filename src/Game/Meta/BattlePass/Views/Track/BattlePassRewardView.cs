using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.BattlePass.Seasons;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Inventory.Views;

namespace Embermoor.Meta.BattlePass.Views.Track;

/// <summary>A reward's tile on the track.</summary>
public sealed class BattlePassRewardView : Component
{
    [Content(Required = true)] private ItemSlot _slot = null!;
    [Content(Required = true)] private Button _button = null!;

    /// <summary>The sign that the reward can be taken.</summary>
    [Content(Required = true)] private SceneObject _hint = null!;

    private Action<BattlePassRewardView>? _onClick;

    public IBattlePassReward Reward { get; private set; } = null!;
    public BattlePassRewardStatus Status { get; private set; }
    public ItemEntry Entry => _slot.Entry!;

    /// <summary>
    /// The name and icon that stand for a reward: those of the item if it can only be one item, else those of the reward's definition.
    /// </summary>
    public static ItemEntry Describe(IBattlePassReward reward)
    {
        var data = reward.GetData()!;
        var entry = (reward.Outcomes.ToList() is [{ Count: 1 } only] ? Describe(only.Single()) : null)
            ?? new ItemEntry(Content.Load<VectorImage>(data.Icon ?? "gift"), data.Icon ?? "", "", 1);
        return data.Rarity > entry.Rarity ? entry with { Rarity = data.Rarity } : entry;
    }

    public void Set(IBattlePassReward? reward, BattlePassRewardStatus status, Action<BattlePassRewardView> onClick)
    {
        Object.Active = reward?.GetData() != null;
        if (reward?.GetData() == null)
            return;

        (Reward, Status, _onClick) = (reward, status, onClick);
        _slot.Set(Describe(reward));
        _slot.IsLocked = status == BattlePassRewardStatus.Disabled;
        _slot.IsTaken = status == BattlePassRewardStatus.Taken;
        _slot.Chosen = _hint.Active = status == BattlePassRewardStatus.ReadyToTake;
    }

    protected override void OnCreated() => _button.OnClick += () => _onClick?.Invoke(this);

    private static ItemEntry? Describe(KeyValuePair<string, int> part)
    {
        var (id, count) = part;
        var items = GameCore.Instance.ItemsManager;
        return RewardItems.CurrencyIds.TryGetValue(id, out var currency) ? ItemEntry.Of(currency, count)
            : RewardItems.ChestKeyIds.TryGetValue(id, out var key) ? ItemEntry.Of(key, count)
            : items.RandomItemsData.TryGetValue(id, out var set) ? ItemEntry.Of(set, count)
            : items.InventoryItemsData.TryGetValue(id, out var item) ? ItemEntry.Of(item, count)
            : null;
    }
}
