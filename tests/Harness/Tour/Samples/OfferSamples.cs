using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Meta.Offers;
using Embermoor.Meta.Offers.Views;
using Embermoor.Services.Monetisation.Adverts;
using Embermoor.Services.Monetisation.RewardBubble.Views;

namespace Harness.Tour.Samples;

internal sealed class StarterPackSample : WindowSample<StarterPackWindow>
{
    public override Task Open(GameDriver driver) => driver.Show(new StarterPackWindowData("offer_beginners_pack_1"));
}

/// <summary>The offer with the most tiles and the longest name.</summary>
internal sealed class ChapterOfferSample : WindowSample<StarterPackWindow>
{
    public override string State => "Chapter";

    public override Task Open(GameDriver driver) => driver.Show(new StarterPackWindowData("offer_chapter_4"));
}

internal sealed class OfferCloseConfirmSample : WindowSample<StarterPackCloseConfirm>
{
    public override async Task Open(GameDriver driver)
    {
        await driver.Show(new StarterPackWindowData("offer_chapter_6"));
        (await driver.WaitFor<StarterPackWindow>()).GetInChildren<StarterPackCloseConfirm>(inactiveToo: true)!.ShowRequest();
    }
}

internal sealed class MergePackSample : WindowSample<MergePackWindow>
{
    public override Task Open(GameDriver driver) =>
        driver.Show(new MergePackWindowData((EquipmentData)driver.Game.ItemsManager.InventoryItemsData["crossbow_epic"]));
}

internal sealed class BubbleRewardSample : WindowSample<AdvertisementRewardWindow>
{
    public override Task Open(GameDriver driver) => driver.Show(new AdvertisementRewardWindowData(TypeReward.WeaponScroll, 3));
}
