using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Economy.Rewards.Animations;
using Embermoor.Meta.Economy.Rewards.Chests;
using Embermoor.Meta.Economy.Rewards.Views;
using Embermoor.Meta.Inventory.Views;
using Embermoor.UI.Kit.Overlays;
using Embermoor.UI.Settings;
using Embermoor.UI.Windows;
using Game.Tests.UI;
using Harness;
using Harness.Tour;

namespace Game.Tests.Meta;

public class RewardViewTests
{
    private static readonly OpenedChest IronChest = new("chest_1", "chest_1", Price: 50);

    [Fact]
    public void Each_kind_of_panel_has_its_order()
    {
        using var rig = new KitRig();
        var entries = new RewardEntries(Reward(
            ("earth_ring_common", 1), ("potion_rage", 1), ("iron_breastplate_common", 1), ("potion_rage", 1), ("crossbow_common", 1),
            ("scroll_pet", 0), ("scroll_ring", 5), ("common_key", 2), ("cube_key", 2), (RewardItems.HardKey, 1), (RewardItems.SoftKey, 250),
            (RewardItems.ExperienceKey, 40)));
        const string Equipment = "Repeating Crossbow, Iron Breastplate, Earth Ring", Keys = "Iron Key x2, Cube Key, Cube Key";
        const string Potions = "Potion of Rage x2";

        Assert.Equal($"Renown +40, Crystals x250, Gold, Ring Scroll x5, {Keys}, {Equipment}, {Potions}", Read(entries.ForPopup(true)));
        Assert.StartsWith("Crystals", Read(entries.ForPopup(showExperience: false)));
        Assert.Equal($"{Equipment}, {Keys}, Ring Scroll x5, Gold, Crystals x250, {Potions}", Read(entries.ForOffer()));
        Assert.Equal(
            $"Crystals x250, Ring Scroll x5, {Equipment}, Potion of Rage x2, Gold, Iron Key x2, Cube Key x2", Read(entries.ForChest()));

        rig.Game.BattlePassManager.ApplyDelayedPurchase("battle_pass");
        Assert.StartsWith("Renown +44", Read(entries.ForPopup(showExperience: true)));
    }

    [Fact]
    public void A_row_keeps_a_random_set_secret_and_uses_its_tiles_again()
    {
        using var rig = new KitRig();
        var row = rig.Spawn<LootPanel>("RewardRow");
        var scrolls = Reward(("random_scroll", 12));

        row.Show(new RewardEntries(scrolls).ForOffer());
        Assert.Equal(Enumerable.Repeat("x2", 6), KitRig.Texts(row));
        row.ShowReward(scrolls);
        Assert.Equal("Mixed Scrolls x12", Read(row.Tiles.Select(tile => tile.Entry!)));
        row.Show(ItemEntry.Of(CurrencyType.Hard, 0).WithRange(new(2, 8)));
        Assert.Equal(["2 - 8"], KitRig.Texts(row));
        Assert.Equal(6, row.Object.Children.Count);
    }

    [Theory]
    [InlineData(20, "Cube Key. Opens a chest at the Relic Seller’s from level 21 on."), InlineData(21, "Cube Key. Opens a chest at the Relic Seller’s.")]
    public void A_key_says_from_which_level_on_it_is_of_use(int level, string explanation)
    {
        using var rig = new KitRig();
        rig.ReachLevel(level);
        var row = rig.Spawn<LootPanel>("RewardRow");
        row.ShowReward(Reward(("cube_key", 1)));

        var tooltip = row.Tiles.Single().Get<Tooltip>()!;
        Assert.Equal(explanation, Translations.Get(tooltip.TextKey, tooltip.Arguments));
    }

    [Fact]
    public void Separators_stand_between_the_tiles_however_many_there_were_before()
    {
        using var rig = new KitRig();
        var row = rig.Spawn<LootPanel>("RewardSum");
        foreach (var count in new[] { 2, 4, 3, 0 })
        {
            row.Show([.. Enumerable.Range(1, count).Select(amount => ItemEntry.Of(CurrencyType.Hard, amount))]);
            Assert.Equal(string.Join('+', Enumerable.Range(1, count).Select(amount => $"x{amount}")), string.Concat(KitRig.Texts(row)));
        }
    }

    [Fact]
    public void Rewards_queue_up_and_hold_the_game_until_the_last_is_closed()
    {
        using var rig = new KitRig();
        var shown = new List<int>();
        for (var i = 0; i < 3; i++)
        {
            var number = i;
            rig.Game.EventManager.PushEvent(new RewardPopupEvent(
                Reward((RewardItems.HardKey, 10 + i)), false, () => shown.Add(number), i == 0 ? "chest_1" : ""));
        }

        var popup = Assert.IsType<RewardPopup>(WindowCatalog.Top);
        foreach (var (index, title) in new[] { "Iron Chest", "Your reward", "Your reward" }.Index())
        {
            rig.Host.RunSeconds(1);
            Assert.Empty(Widgets.AllVisible<FlyingIcon>());
            rig.Host.RunSeconds(1);
            Assert.Equal([title, $"x{10 + index}", "Gold", "Continue"], KitRig.Texts(popup));
            Assert.Equal((index + 1, 0), (shown.Count, Time.Scale));
            // The second click of a double click must not close the next one.
            rig.Host.Click(new System.Numerics.Vector2(10, 500));
            rig.Host.Click(new System.Numerics.Vector2(10, 500));
        }

        rig.Host.RunSeconds(1);
        Assert.Equal((false, 1), (popup.Exists(), Time.Scale));
        Assert.Equal(0, rig.Game.CurrencyManager.GetCurrencyAmount(CurrencyType.Hard));
    }

    [Fact]
    public void The_pop_up_is_never_empty_and_shows_any_currency_in_full()
    {
        using var rig = new KitRig();
        var shown = 0;
        rig.Game.EventManager.PushEvent(new RewardPopupEvent(Reward((RewardItems.ExperienceKey, 5)), OnShownCallback: () => shown++));
        rig.Host.RunSeconds(0.5);
        Assert.Equal((null, 1, 1), (WindowCatalog.Top, Time.Scale, shown));

        var tokens = new RewardItems();
        tokens.AddRecurringEventCurrency(5_000_000_000);
        rig.Game.EventManager.PushEvent(new RewardPopupEvent(tokens));
        Assert.Equal(5_000_000_000, ((RewardPopup)WindowCatalog.Top!).RewardPanel.Views.Single().Entry.Amount);
    }

    [Fact]
    public void What_no_player_asked_for_waits_until_he_is_home_and_has_closed_what_opened_there()
    {
        using var rig = new KitRig();
        var events = rig.Game.EventManager;
        rig.Host.RunSeconds(2);
        events.PushEvent<LeaveFromBaseEvent>();
        events.PushEvent(new RewardPopupEvent(Reward((RewardItems.HardKey, 5)), WaitsForHome: true));
        rig.Host.RunSeconds(3);
        Assert.Null(WindowCatalog.Top);

        events.PushEvent<ReturnToBaseEvent>();
        rig.Host.RunSeconds(0.2);
        events.PushEvent(new BattleShowWindowEvent(new SettingsWindowData()));
        rig.Host.RunSeconds(3);
        Assert.IsType<SettingsWindow>(WindowCatalog.Top);
        rig.Host.Key(Key.Escape);
        rig.Host.RunSeconds(2);
        Assert.IsType<RewardPopup>(WindowCatalog.Top);
    }

    [Fact]
    public void A_window_drops_the_waiting_rewards_and_a_later_one_lies_over_it()
    {
        using var rig = new KitRig();
        var shown = 0;
        var reward = new RewardPopupEvent(Reward(("scroll_pet", 2)), OnShownCallback: () => shown++);
        rig.Game.EventManager.PushEvent(reward);
        rig.Game.EventManager.PushEvent(reward);
        rig.Game.EventManager.PushEvent(new BattleShowWindowEvent(new SettingsWindowData()));
        rig.Host.RunSeconds(1);
        Assert.IsType<SettingsWindow>(WindowCatalog.Top);
        Assert.Equal(1, shown);

        rig.Game.EventManager.PushEvent(reward);
        rig.Host.RunSeconds(2);
        rig.Host.Click(((RewardPopup)WindowCatalog.Top!).RewardPanel.Views[0]);
        foreach (var layers in new[] { 3, 2, 1 })
        {
            rig.Host.RunSeconds(0.3);
            Assert.Equal(layers, WindowCatalog.Open.Count());
            rig.Host.Key(Key.Escape);
        }

        rig.Host.RunSeconds(1);
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void The_best_prize_comes_last_and_in_the_middle_and_no_reward_is_too_large()
    {
        using var rig = new KitRig();
        var view = rig.Spawn<ChestOpenManyView>("ChestOpenManyView");
        view.Show(IronChest, Reward(("crossbow_epic", 1), ("earth_ring_rare", 1), ("crimson_cape_common", 1)));
        var cards = view.RewardPanel.Views;
        Assert.Equal("Crimson Cape, Repeating Crossbow, Earth Ring", Read(cards.Select(card => card.Entry)));
        Assert.Empty(Shown());

        rig.Host.RunUntil(() => Shown().Count == 2);
        Assert.DoesNotContain(cards[1], Shown());
        rig.Host.RunUntil(() => !view.IsRevealing);
        Assert.Equal(cards, Shown());

        view.Show(IronChest, Reward([.. rig.Game.ItemsManager.InventoryItemsData.Keys.Take(40).Select(id => (id, 1))]));
        rig.Host.RunUntil(() => !view.IsRevealing, limit: 4);
        Assert.Equal(40, Shown().Count);
        Assert.Empty(LayoutChecks.FindFaults(view.Object));

        List<RewardView> Shown() => [.. cards.Where(card => card.GetInChildren<ItemSlot>() != null)];
    }

    [Theory]
    [InlineData("crossbow_rare", 50, "Repeating Crossbow", true)]
    [InlineData("scroll_pet", 49, "Pet Scroll", false)]
    [InlineData("rare_key", 0, "Steel Key", false)]
    [InlineData(RewardItems.HardKey, 0, "Gold", false)]
    public void A_chest_names_its_one_prize_and_ignores_Escape_until_it_is_shown(string id, int gold, string title, bool isEquipment)
    {
        using var rig = new KitRig();
        rig.Game.CurrencyManager.AddCurrencyAmount(CurrencyType.Hard, gold, new CurrencyChanged("test"));
        var view = rig.Spawn<ChestOpenView>("ChestOpenView");
        var (reward, closed) = (Reward((id, 1)), 0);
        Assert.Equal(isEquipment, ChestOpenView.Suits(reward));

        view.Show(IronChest, reward, () => closed++);
        rig.Host.RunSeconds(0.7);
        rig.Host.Key(Key.Escape);
        Assert.Equal(["Iron Chest"], KitRig.Texts(view));

        rig.Host.RunSeconds(2);
        Assert.Equal(title, view.WindowFrame.Title);
        Assert.Empty(view.GetInChildren<Tooltip>()!.TextKey);
        Assert.Equal(gold >= IronChest.Price, KitRig.Texts(view).Contains("Continue"));
        rig.Host.Key(Key.Escape);
        view.HideRequest();
        Assert.Equal((1, false), (closed, view.Object.Active));

        view.Show(IronChest, reward, () => closed++);
        rig.Host.RunSeconds(3);
        rig.Host.Key(Key.Enter);
        Assert.Equal((2, false), (closed, view.Object.Active));
    }

    [Fact]
    public void A_click_skips_the_opening_and_only_the_next_one_closes()
    {
        using var rig = new KitRig();
        var view = rig.Spawn<ChestOpenManyView>("ChestOpenManyView");
        var chest = view.GetInChildren<ChestAnimation>(inactiveToo: true)!;
        view.Show(IronChest with { Id = "chest_3" }, Reward(("scroll_pet", 2), ("scroll_ring", 3)));
        rig.Host.RunSeconds(0.8);
        Assert.Same(Content.Load<VectorImage>("chest-steel"), chest.Get<Image>()!.Picture);
        Assert.InRange(chest.Transform.LocalScale.X, 0.75f, 0.9f);

        rig.Host.Click(chest);
        Assert.Equal((Content.Load<VectorImage>("chest-steel-open"), 1), (chest.Get<Image>()!.Picture, chest.Transform.LocalScale.X));
        Assert.Equal(["Iron Chest", "x2", "Pet Scroll", "x3", "Ring Scroll", "Continue"], KitRig.Texts(view));
        rig.Host.Click(chest);
        Assert.False(view.Object.Active);
    }

    private static string Read(IEnumerable<ItemEntry> entries) =>
        string.Join(", ", entries.Select(entry => $"{entry.Name} {entry.GetAmountText()}".Trim()));

    private static RewardItems Reward(params (string Id, int Count)[] parts) =>
        RewardItems.CreateRewardItems(GameCore.Instance.ItemsManager, parts.Select(part => KeyValuePair.Create(part.Id, part.Count)));
}
