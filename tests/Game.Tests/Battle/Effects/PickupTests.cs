using System.Numerics;
using Embermoor.Battle.Pickups;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Views;
using Game.Tests.Modes;

namespace Game.Tests.Battle.Effects;

public class PickupTests
{
    private static readonly Vector3 Place = new(12, 0, 0);

    [Fact]
    public void Fallen_items_fly_to_the_hero_and_are_his_once()
    {
        using var host = new HeadlessHost();
        var core = Begin(host);
        var collected = new List<string>();
        core.EventManager.SubscribeTo<LootCollectedEvent>(e => collected.Add(e.InventoryItemId));
        Drop(host, items: new() { ["scroll_weapon"] = 3, ["ember_ring_common"] = 1, ["nothing_known"] = 1 });

        var lying = Scenes.FindAll<EquipmentLootController>();
        Assert.Equal(2, lying.Count);
        Assert.All(lying, item => Assert.InRange(Vector3.Distance(item.Transform.Position, Place), 0.9f, 3.1f));
        Assert.Equal(0, Owned("scroll_weapon"));

        // The wait counts from the end of the scatter, not from the landing.
        host.RunSeconds(0.6);
        Assert.Equal(3, Owned("scroll_weapon"));
        host.RunSeconds(4);
        Assert.Equal(["ember_ring_common", "scroll_weapon"], collected.Order());
        Assert.Equal((3, 1), (Owned("scroll_weapon"), Owned("ember_ring_common")));
        Assert.Empty(Scenes.FindAll<EquipmentLootController>());
    }

    [Fact]
    public void The_names_of_what_falls_together_can_be_read()
    {
        using var host = new HeadlessHost();
        Begin(host);
        string[] ids = ["scroll_weapon", "scroll_armor", "scroll_ring", "ember_ring_common", "revolvers_rare", "crossbow_rare"];
        var items = ids.ToDictionary(id => id, _ => 3);
        for (var drop = 0; drop < 10; drop++)
        {
            Drop(host, items: items, seconds: 1.5);
            var names = Scenes.FindAll<EquipmentLootController>().ConvertAll(item => item.GetInChildren<Label>()!);
            Assert.Equal(ids.Length, names.Count);
            for (var i = 0; i < names.Count; i++)
                Assert.DoesNotContain(names.Skip(i + 1), other => Covers(names[i], other));

            host.RunSeconds(4);
        }

        static bool Covers(Label a, Label b)
        {
            var camera = Camera.Main!;
            var way = camera.ToScreen(a.Transform.Position) - camera.ToScreen(b.Transform.Position);
            return MathF.Abs(way.X) < (a.PreferredWidth + b.PreferredWidth) / 2 * 0.8f && MathF.Abs(way.Y) < 20;
        }
    }

    [Fact]
    public void What_still_lies_there_when_the_field_goes_is_not_lost()
    {
        using var host = new HeadlessHost();
        Begin(host);
        Drop(host, items: new() { ["scroll_weapon"] = 2 });
        Scenes.FindAll<EquipmentLootController>().Single().Object.Destroy();
        host.RunFrames(1);

        Assert.Equal(2, Owned("scroll_weapon"));
    }

    [Theory]
    [InlineData(0.2)]
    [InlineData(1.6)]
    public void What_still_lies_there_or_falls_when_the_game_is_closed_is_not_lost(double seconds)
    {
        var data = Directory.CreateTempSubdirectory().FullName;
        using (var host = new HeadlessHost(data: data))
        {
            Begin(host);
            Lands.ReachLevel(7);
            Drop(host, items: new() { ["scroll_weapon"] = 2, ["random_consumable"] = 1, ["revolvers_rare"] = 1 }, seconds: seconds);
        }

        using (var host = new HeadlessHost(data: data))
        {
            var core = Begin(host);
            Assert.Equal(2, Owned("scroll_weapon"));
            Assert.Single(core.ConsumablesStateManager.GetUnEquippedItemInfosList());
            Assert.Single(core.InventoryManager.GetEquipment(), piece => piece.State.ID == "revolvers_rare");
        }

        Directory.Delete(data, recursive: true);
    }

    [Theory, InlineData("card_flame_common", 14), InlineData("potion_rage", 7)]
    public void Cards_and_potions_fall_when_there_is_a_deck_and_a_pouch_for_them(string id, int level)
    {
        using var host = new HeadlessHost();
        var core = Begin(host);
        Drop(host, items: new() { [id] = 1 });
        Assert.Empty(Scenes.FindAll<EquipmentLootController>());

        while (core.BattleManager.Progression.Level < level)
            core.BattleManager.Progression.AddExperience(100);
        Drop(host, items: new() { [id] = 1 });
        Assert.Single(Scenes.FindAll<EquipmentLootController>());
    }

    [Fact]
    public void Money_bursts_out_in_big_and_small_pieces_and_is_gone_soon()
    {
        using var host = new HeadlessHost();
        Begin(host);
        Drop(host, gold: 25, crystals: 9.9f);

        Assert.Equal(
            [("crystal", 9), ("gold", 5), ("gold_big", 2)],
            Scenes.FindAll<ParticleLootController>()
                .Select(burst => (burst.Id, (int)burst.GetInChildren<Particles>()!.Bursts[0].Count.Min)).Order());
        host.RunSeconds(3);
        Assert.Empty(Scenes.FindAll<ParticleLootController>());
    }

    [Fact]
    public void A_set_of_locked_and_open_kinds_drops_only_the_open_ones()
    {
        using var host = new HeadlessHost();
        Begin(host);
        Content.Load<InventoryItemsLevelLockSettings>("ItemLocks")!.Settings.Add(
            new() { EquipmentType = EquipmentType.Weapon, LootType = LootType.Material, LockLevelKey = "taro_card_deck" });

        for (var i = 0; i < 30; i++)
            Drop(host, items: new() { ["random_scroll"] = 1 }, seconds: 0);
        host.RunSeconds(6);

        Assert.Equal(0, Owned("scroll_weapon"));
        Assert.True(Owned("scroll_armor") > 0);
    }

    private static GameCore Begin(HeadlessHost host)
    {
        var core = host.StartGame();
        host.RunSeconds(2.5);
        return core;
    }

    /// <summary>Until it lies there, unless told otherwise.</summary>
    private static void Drop(
        HeadlessHost host, long gold = 0, float crystals = 0, Dictionary<string, int>? items = null, double seconds = 1.6)
    {
        var money = new CurrencyAmounts
        {
            [CurrencyType.Hard] = gold,
            [CurrencyType.Soft] = crystals,
            [CurrencyType.HomewardBone] = 5,
        };
        var loot = new Loot(Experience: 0, money, items ?? []);
        LootSpawnController.Instance.SpawnLoot(loot, Place, LootDropSource.Monster).Forget();
        host.RunSeconds(seconds);
    }

    private static int Owned(string id) => GameCore.Instance.CoreLogicManager.GetManager<InventoryManager>()!.ItemCount(id);
}
