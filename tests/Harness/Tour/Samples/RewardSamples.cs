using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Economy.Rewards.Chests;
using Embermoor.Meta.Economy.Rewards.Views;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Views.Info;

namespace Harness.Tour.Samples;

internal abstract class RevealSample<T> : WindowSample<T> where T : RevealPopUp
{
    public sealed override async Task Open(GameDriver driver)
    {
        await Show(driver);
        var popUp = await driver.WaitFor<T>();
        await driver.Until(() => !popUp.IsRevealing, "all prizes are shown");
    }

    protected abstract Task Show(GameDriver driver);

    protected static RewardItems Reward(GameCore game, params (string Id, int Count)[] parts) => RewardItems.CreateRewardItems(
        game.ItemsManager, parts.Select(part => KeyValuePair.Create(part.Id, part.Count)), game.HeroesManager.GetHeroesId(),
        game.HeroesSkinsManager.GetSkinsId());
}

internal sealed class RewardPopupSample : RevealSample<RewardPopup>
{
    protected override Task Show(GameDriver driver) => driver.Push(new RewardPopupEvent(Reward(
        driver.Game, (RewardItems.SoftKey, 2400), (RewardItems.HardKey, 150), ("scroll_pet", 12), (RewardItems.RareChestKey, 2),
        ("winchester_rifle_rare", 1), ("tawny_owl_enchanted_epic", 1), ("potion_wisdom", 1))));
}

internal sealed class LargeRewardSample : RevealSample<RewardPopup>
{
    public override string State => "Large";

    protected override Task Show(GameDriver driver) => driver.Push(new RewardPopupEvent(ShowExperience: true, Items: Reward(driver.Game,
    [
        .. RewardItems.CurrencyIds.Keys.Select((id, index) => (id, 48_250 >> (index * 2) | 2)), (RewardItems.ExperienceKey, 50),
        (RewardItems.CubeChestKey, 2), ("scroll_weapon", 8), ("scroll_ring", 4), ("crimson_cape_legendary", 1), ("earth_ring_uncommon", 1),
        ("card_storm_common", 1), ("drover", 1), ("warden_solstice", 1), ("potion_fire", 1), ("potion_wind", 1),
    ])));
}

/// <summary>The views belong in the shop's window. Here they lie on a canvas of their own.</summary>
internal abstract class ChestSample<T> : RevealSample<T> where T : ChestOpenBase
{
    protected static Task Show(OpenedChest chest, RewardItems reward)
    {
        var canvas = Canvas.Make("Chest", CanvasOrder.Windows).Object;
        var pause = GameCore.Instance.PauseManager.Hold();
        Content.Load<T>(typeof(T).Name)!.Spawn(canvas).Show(chest, reward, closeAction: () =>
        {
            pause.Dispose();
            canvas.Destroy();
        });
        return Task.CompletedTask;
    }
}

internal sealed class ChestOpenSample : ChestSample<ChestOpenView>
{
    protected override Task Show(GameDriver driver) =>
        Show(new OpenedChest("chest_1", "chest_1", 50), Reward(driver.Game, ("tesla_gun_epic", 1)));
}

internal sealed class LastChestSample : ChestSample<ChestOpenView>
{
    public override string State => "TooPoor";

    protected override Task Show(GameDriver driver) =>
        Show(new OpenedChest("chest_2", "chest_2", long.MaxValue), Reward(driver.Game, ("iron_breastplate_uncommon", 1)));
}

internal sealed class ChestOpenManySample : ChestSample<ChestOpenManyView>
{
    protected override Task Show(GameDriver driver) => Show(new OpenedChest("chest_3", "chest_3", 1350), Reward(
        driver.Game, ("scroll_weapon", 12), ("earth_ring_uncommon", 1), ("crimson_cape_rare", 1), ("revolvers_legendary", 1),
        ("tawny_owl_epic", 1), ("winchester_rifle_rare", 1), (RewardItems.SoftKey, 2400)));
}

internal class ItemInfoSample : WindowSample<ShopEquipmentInfoView>
{
    protected virtual string ItemId => "tesla_gun_legendary";

    public override Task Open(GameDriver driver) =>
        driver.Push(new ShopEquipmentInfoViewEvent(driver.Game.ItemsManager.InventoryItemsData[ItemId]));
}

internal sealed class ScrollInfoSample : ItemInfoSample
{
    public override string State => "Scroll";
    protected override string ItemId => "scroll_pet";
}
