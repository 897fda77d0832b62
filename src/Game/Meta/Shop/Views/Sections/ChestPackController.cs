using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Shop.Packs;

namespace Embermoor.Meta.Shop.Views.Sections;

public sealed class ChestPackController : ShopSection
{
    public override bool IsAvailable => Slots.Exists(slot => slot.IsUnlocked);
    protected override bool HasCountdown => true;

    private List<ChestPackSlotView> Slots => field ??= Object.GetAllInChildren<ChestPackSlotView>(inactiveToo: true);

    public override void Refresh()
    {
        foreach (var slot in Slots)
        {
            slot.Object.Active = slot.IsUnlocked;
            if (slot.IsUnlocked)
                slot.UpdateView();
        }

        Shop.IsChestsOnceAvailable = true;
    }

    public void Open(ChestPackData chest, BuyButtonType way) => Report(chest, way, way switch
    {
        BuyButtonType.Free => Shop.TryToBuyChestPackFree(chest, OnPackBought),
        BuyButtonType.Ads => Shop.TryToBuyChestPackForAds(chest, OnPackBought),
        BuyButtonType.Key => Shop.TryToBuyChestPackForKey(chest, OnPackBought),
        _ => Shop.TryToBuyChestPackForHard(chest, OnPackBought),
    });

    public void OpenExtra(ChestPackData chest, SpecialPack limit) =>
        Report(chest, BuyButtonType.Ads, Shop.TryToBuyExtraChestForAds(chest, limit, OnPackBought));

    private static void Report(ChestPackData chest, BuyButtonType way, bool wentAhead)
    {
        if (wentAhead)
            Events.PushEvent(new LootBoxOpenedEvent(chest.ID, way));
    }

    private void OnPackBought(ChestPackData chest, RewardItems? reward)
    {
        if (reward == null || !IsLive)
            return;

        Events.PushEvent(new Meta_ShopChestWindowEvent(chest, reward));
        Invalidate();
    }
}
