using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Texts;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Shop.Packs;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.Meta.Shop.Views.PremiumChests;

/// <summary>
/// The shop's section with the premium chests. Its five cards are in the order of <see cref="PremiumChestInfoViewEvent"/>.
/// </summary>
public sealed class PremiumChestPackController : ShopSection
{
    public override bool IsAvailable => Slots.Exists(slot => slot.IsUnlocked);

    private List<PremiumChestPackSlotView> Slots => field ??= Object.GetAllInChildren<PremiumChestPackSlotView>(inactiveToo: true);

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

    public void Buy(PremiumChestPackData chest, PremiumChestPackButtonOpen.BuyButton way)
    {
        if (way == PremiumChestPackButtonOpen.BuyButton.Key)
            Shop.TryToBuyPremiumChestPackForKey(chest, OnPackBought);
        else if (way == PremiumChestPackButtonOpen.BuyButton.Hard)
            Shop.TryToBuyPremiumChestPackForHard(chest, OnPackBought);
        else if (Shop.IsActive)
            BuyInStore(chest);
    }

    public void ShowChances() =>
        Events.PushEvent(new PremiumChestInfoViewEvent(Slots[0].Chest, Slots[1].Chest, Slots[2].Chest, Slots[3].Chest, Slots[4].Chest));

    protected override void OnCreated() => Window.WindowFrame.InvalidateOn<LevelChangedEvent>();

    private void BuyInStore(PremiumChestPackData chest)
    {
        Events.PushEvent(new ShowProcessingLoaderEvent(LocalizationKeys.SystemMessage.PurchaseProcessing));
        Shop.TryToBuyPremiumChestPackForReal(chest, (_, reward) =>
        {
            Events.PushEvent<HideProcessingLoaderEvent>();
            if (reward != null)
                Shop.OnPremiumChestPackBought();
            OnPackBought(chest, reward);
        });
    }

    private void OnPackBought(PremiumChestPackData chest, RewardItems? reward)
    {
        if (reward == null || !IsLive)
            return;

        Events.PushEvent(new Meta_ShopPremiumChestWindowEvent(chest, reward));
        Invalidate();
    }
}
