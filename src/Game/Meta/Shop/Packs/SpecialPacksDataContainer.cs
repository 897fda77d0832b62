using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Meta.Shop.Packs;

/// <summary>The packs that aren't sold through the store: chests, crystal packs and special packs.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class SpecialPacksDataContainer : IDefinition
{
    [JsonConstructor]
    public SpecialPacksDataContainer(
        CrystalPackData[] crystalPacks, EntityLookup<ChestPackData> chestPacks, SpecialPackData[] specialPacks,
        SpecialPackCostData[] specialPacksCost, SpecialBoxData[] specialBoxes, SpecialBoxPositionData[] specialBoxPositions,
        SpecialBoxItemData[] specialBoxItems)
    {
        ChestPacks = chestPacks;
        CrystalPacks = crystalPacks.GroupBy(row => row.ID).ToDictionary(rows => rows.Key, rows => rows.ToList());
        SpecialPacks = specialPacks.ToDictionary(
            pack => pack.ID, pack => new SpecialPack(pack, LinkCost(pack), pack.Boxes.Keys.ToDictionary(id => id, LinkBox)));

        SpecialPackCost LinkCost(SpecialPackData pack) =>
            new(specialPacksCost.Where(row => row.ID == pack.ID).ToDictionary(row => row.Level, row => row.Cost));

        SpecialPackBox LinkBox(string id)
        {
            var box = Find(specialBoxes, id, "BoxData");
            return new SpecialPackBox(box, box.Positions.ToDictionary(position => LinkPosition(position.Key), position => position.Value));
        }

        SpecialPackPosition LinkPosition(string id) =>
            new(Find(specialBoxPositions, id, "PositionData").Items.ToDictionary(item => LinkItem(item.Key), item => item.Value));

        SpecialPackItem LinkItem(string id)
        {
            var item = Find(specialBoxItems, id, "ItemData");
            return new SpecialPackItem(item.Item, item.Amount);
        }
    }

    public EntityLookup<ChestPackData> ChestPacks { get; }

    /// <summary>
    /// Pack id → the pack's rows, each for a range of player levels. The first row whose <see cref="CrystalPackData.PlayerLevel"/> isn't
    /// below the player's level is used, so they must be listed by rising level.
    /// </summary>
    public IReadOnlyDictionary<string, List<CrystalPackData>> CrystalPacks { get; }

    public IReadOnlyDictionary<string, SpecialPack> SpecialPacks { get; }

    private static T Find<T>(T[] rows, string id, string kind) where T : Entity =>
        Array.Find(rows, row => row.ID == id) ?? throw new KeyNotFoundException($"{kind} {id} not found");
}
