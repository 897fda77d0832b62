using Embermoor.Meta.Economy.Rewards;

namespace Harness.Saves;

/// <summary>Herbs that suffice for some recipes and not for others, and one recipe still to buy.</summary>
internal sealed class AlchemyPreset : ISavePreset
{
    public void Apply(GameCore game, SaveAge age)
    {
        foreach (var (herb, count) in new[] { ("moor_moss", 22), ("grave_salt", 1), ("ember_dust", 9) })
            game.AlchemyStateManager.AddMaterial(herb, age == SaveAge.Late ? count * 10 : count);

        foreach (var potion in new[] { "rage", "haste", "wisdom" })
            game.AlchemyStateManager.CollectRecipe($"recipe_potion_{potion}", RewardAcquiringSource.Drop);
    }
}
