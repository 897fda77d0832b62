using Embermoor.Meta.Inventory;

namespace Game.Tests.Meta;

public class InventoryTests
{
    [Fact]
    public void What_comes_and_goes_is_told_once_and_counted()
    {
        using var core = new HeadlessCore();
        var inventory = core.Get<InventoryManager>();
        var calls = new List<string>();
        inventory.OnItemsAdd += () => calls.Add("added");
        inventory.OnItemsRemove += () => calls.Add("removed");
        inventory.OnInventoryItemAdded += item => calls.Add("+" + item.ID);
        inventory.OnInventoryItemRemoved += item => calls.Add("-" + item.ID);

        inventory.AddItems([new("scroll_pet", 3), new("knife", 1), new("unheard_of", 1)]);
        inventory.RemoveMaterials("scroll_pet", 3);
        inventory.RemoveEquipment(inventory.GetEquipment()[^1].State);

        Assert.Equal(["+scroll_pet", "+knife", "added", "removed", "-knife", "removed"], calls);
        Assert.Empty(inventory.GetMaterials());
        Assert.Equal(0, inventory.ItemCount("knife"));
    }

    [Fact]
    public void A_random_scroll_is_stored_as_the_one_it_became()
    {
        using var core = new HeadlessCore();

        var stack = (MaterialState)core.Get<InventoryManager>().AddItem(new InventoryItem("random_scroll", 2), invokeSave: true)!;

        Assert.StartsWith("scroll_", stack.ID);
        Assert.Equal(2, core.Get<InventoryManager>().ItemCount(stack.ID));
    }

    [Fact]
    public void Things_can_be_sorted_and_pairs_are_one_short_of_a_fusion()
    {
        using var core = new HeadlessCore();
        var inventory = core.Get<InventoryManager>();
        string[] things =
            ["iron_breastplate_rare", "ember_ring_epic", "chakram_rare", "chakram_rare", "crossbow_rare", "crossbow_rare", "crossbow_rare"];
        foreach (var id in things)
            inventory.AddItem(new InventoryItem(id, 1), invokeSave: false);

        Assert.Equal("ember_ring_epic crossbow_rare chakram_rare iron_breastplate_rare revolvers_common", Sorted(byRarity: true));
        Assert.Equal("crossbow_rare chakram_rare revolvers_common iron_breastplate_rare ember_ring_epic", Sorted(byRarity: false));
        var types = new HashSet<EquipmentType> { EquipmentType.Weapon };
        Assert.Equal("chakram_rare", Assert.Single(inventory.GetMergeItems(types, new HashSet<Rarity> { Rarity.Rare })).ID);
        Assert.Empty(inventory.GetMergeItems(types, new HashSet<Rarity> { Rarity.Epic }));

        string Sorted(bool byRarity) => string.Join(' ', inventory.GetEquipmentSorting(byRarity).Select(info => info.Data.ID).Distinct());
    }

    [Fact]
    public void Saved_things_without_a_definition_are_kept_out_of_sight()
    {
        var definitions = """{ "CommonData": { "equipment": [{ "id": "knife", "name": "knife" }], "materials": [] } }""";
        using var core = new HeadlessCore();
        core.Get<InventoryManager>().AddItem(new InventoryItem("scroll_pet", 2), invokeSave: true);
        core.SaveAndReopen(definitions: definitions);
        Assert.Empty(core.Get<InventoryManager>().GetEquipment());
        Assert.Empty(core.Get<InventoryManager>().GetMaterials());

        core.SaveAndReopen(definitions: "{}");

        Assert.Equal("revolvers_common", Assert.Single(core.Get<InventoryManager>().GetEquipment()).Data.ID);
        Assert.Equal(2, core.Get<InventoryManager>().ItemCount("scroll_pet"));
    }
}
