using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.Alchemy;

public enum AlchemyStationStatus { None, InProcess, Ready }

public enum AlchemyRecipeStatus { None, AvailableToCraft, NotAvailableToCraft }

public sealed class AlchemyManagerState : TrackingState
{
    public List<AlchemyStationState> StationsStates { get; } = [];
    public List<AlchemyRecipeState> CollectedRecipesStates { get; } = [];
    public List<AlchemyRecipeState> NotCollectedRecipesStates { get; } = [];
    public Dictionary<string, MaterialState> MaterialsStates { get; } = [];
}

public sealed class AlchemyStationState
{
    private const long NoFinishTime = -1;

    public string UniqueID { get; init; } = Guid.NewGuid().ToString();

    /// <summary>
    /// The id of the recipe that is being crafted, or whose product waits to be collected. Empty while the station is idle.
    /// </summary>
    public string RecipeID { get; set; } = "";

    public AlchemyStationType Type { get; init; }
    public int RemainingUses { get; set; }

    /// <summary>When the craft is due to end, in milliseconds since 1970; -1 while the station is idle.</summary>
    public long FinishTime { get; set; } = NoFinishTime;

    public AlchemyStationStatus Status { get; set; }

    public void Clear() => (RecipeID, FinishTime, Status) = ("", NoFinishTime, AlchemyStationStatus.None);
}

public sealed class AlchemyRecipeState
{
    public required string ID { get; init; }
    public AlchemyRecipeStatus Status { get; set; }
}
