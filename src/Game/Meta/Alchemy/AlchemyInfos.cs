using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.Alchemy;

public sealed record AlchemyStationInfo(AlchemyStationsData Data, AlchemyStationState State)
{
    public bool IsIdle => State.Status == AlchemyStationStatus.None;

    public TimeSpan GetCraftTime(AlchemyRecipesData recipe) => TimeSpan.FromMilliseconds((long)((1 - Data.TimeBoost) * recipe.CraftTimeMs));
}

public sealed record AlchemyRecipeInfo(AlchemyRecipesData Data, AlchemyRecipeState State);

public sealed class AlchemyMaterialsInfo(AlchemyMaterialsData data, MaterialState state) : InventoryItemInfo(data, state)
{
    public new AlchemyMaterialsData Data { get; } = data;
    public new MaterialState State { get; } = state;
}
