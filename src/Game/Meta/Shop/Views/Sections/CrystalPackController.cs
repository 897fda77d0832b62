using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Shop.Packs;
using Embermoor.Services.Monetisation.Adverts;
using Embermoor.UI.Kit.Lists;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.Meta.Shop.Views.Sections;

public sealed class CrystalPackController : ShopSection
{
    [Content(Required = true)] private ListView _slots = null!;

    public override bool IsAvailable => Shop.CrystalPackSystem.Packs.Count > 0;
    protected override bool HasCountdown => true;

    public override void Refresh() => _slots.Fill(
        [.. Shop.CrystalPackSystem.Packs.Values.Select(Shop.CrystalPackSystem.GetCurrentProgressionData)],
        (CrystalPackSlotView slot, CrystalPackData pack) => slot.Show(pack));

    public void Ask(CrystalPackSlotView slot)
    {
        var reward = Shop.GetCrystalPackReward(slot.Data);
        switch (slot.Data.OpenType)
        {
            case CrystalOpenType.Hard:
                Events.PushEvent(new Meta_ShopConfirmWindowEvent(slot.Data, _ => Buy(slot, reward)));
                break;
            case CrystalOpenType.Ads:
                GameCore.Instance.AdvertisementManager.TryToShowRewarded(AdvertisementManager.VideoRewarded, watched =>
                {
                    if (watched)
                        Buy(slot, reward);
                }, AdvertisingPlacementType.CrystalPack, TypeReward.Soft, reward.SoftCurrency);
                break;
            default:
                Buy(slot, reward);
                break;
        }
    }

    private void Buy(CrystalPackSlotView slot, RewardItems reward)
    {
        Events.PushEvent(new ShowProcessingLoaderEvent(LocalizationKeys.SystemMessage.PurchaseProcessing));
        var isBought = Shop.TryToBuyCrystalPack(slot.Data, callback: null, reward);
        Events.PushEvent<HideProcessingLoaderEvent>();
        if (!IsLive)
            return;

        if (isBought)
            Events.PushEvent(new AddSoftCurrencyAnimationEvent(slot.Transform.Position));
        else if (slot.Data.OpenType == CrystalOpenType.Hard)
            Window.ShowNotEnoughGold();

        Invalidate();
    }
}
