using Embermoor.Meta.Consumables;
using Embermoor.Meta.Economy.Rewards;

namespace Embermoor.Meta.Alchemy;

public readonly record struct AlchemyCraftStartedEvent(string RecipeID, string StationUniqueID) : IEvent;
public readonly record struct AlchemyRecipeBoughtForHardCurrencyEvent(string RecipeID) : IEvent;
public readonly record struct AlchemyRecipeReceivedEvent(string ID, RewardAcquiringSource AcquiringSource) : IEvent;
public readonly record struct AlchemyStationCraftFinishedEvent(AlchemyStationState State) : IEvent;
public readonly record struct AlchemyStationItemCollectedEvent(AlchemyStationState State) : IEvent;

public readonly record struct ConsumableCraftFinishedEvent(
    string RecipeID, string StationType, ConsumableCraftFinishMethod FinishMethod) : IEvent;

public readonly record struct ConsumableCraftStartedEvent(string RecipeID, string StationID) : IEvent;
