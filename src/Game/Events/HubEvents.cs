/*
 * Reports what happens around local quests, alchemy, mercenaries and their altar, talents,
 * roulette, tarot cards and linear quests. The records only carry data: senders push them on the
 * EventManager, and handlers subscribed to that record type run at once, in order of subscription.
 * Some payloads are lists, which the record refers to without copying, so a handler that keeps one
 * beyond the push needs its own copy.
 */
using System.Numerics;
using Embermoor.Meta.Alchemy;
using Embermoor.Meta.Consumables;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Mercenaries;
using Embermoor.Meta.Talents;
using Embermoor.Meta.TarotCards;

namespace Embermoor.Events;

// Local quests. The sender is known by the hash of its id.
public readonly record struct ActivateSenderQuestsEvent(int SenderHash) : IEvent;
public readonly record struct DeactivateSenderQuestsEvent(int SenderHash) : IEvent;
public readonly record struct StartLocalQuestEvent(string QuestId, int SenderHash) : IEvent;
/// <summary>
/// Has the same two values as StartLocalQuestEvent, so a start and its completion can be matched by
/// quest and sender together.
/// </summary>
public readonly record struct CompleteLocalQuestEvent(string QuestId, int SenderHash) : IEvent;
/// <summary>
/// Names no quest, only the sender, so a handler that needs the quests has to know which ones
/// belong to that hash.
/// </summary>
public readonly record struct CompleteQuestsLineEvent(int SenderHash) : IEvent;
public readonly record struct StartWaveSpawnEvent(string SpawnerId) : IEvent;
/// <summary>
/// SpawnerId is also what StartWaveSpawnEvent carries, so deaths can be counted for the spawner
/// whose wave was started. Both values are strings: the enemy comes first.
/// </summary>
public readonly record struct EnemyOnWaveDieEvent(string EnemyId, string SpawnerId) : IEvent;

// Alchemy
public readonly record struct AlchemyCraftStartedEvent(string RecipeID, string StationUniqueID) : IEvent;
public readonly record struct AlchemyRecipeBoughtForHardCurrencyEvent(string RecipeID) : IEvent;
public readonly record struct AlchemyRecipeReceivedEvent(string ID, RewardAcquiringSource AcquiringSource) : IEvent;
public readonly record struct AlchemyStationCraftFinishedEvent(AlchemyStationState State) : IEvent;
public readonly record struct AlchemyStationItemCollectedEvent(AlchemyStationState State) : IEvent;

public readonly record struct ConsumableCraftFinishedEvent(
    string RecipeID, string StationType, ConsumableCraftFinishMethod FinishMethod) : IEvent;

/// <summary>
/// Holds the station's id, while ConsumableCraftFinishedEvent holds the station's type. RecipeID is
/// the only value the two share for matching a start with its finish.
/// </summary>
public readonly record struct ConsumableCraftStartedEvent(string RecipeID, string StationID) : IEvent;

// Mercenaries and their altar
/// <param name="Position">Zero where the altar paid.</param>
public readonly record struct MercenaryCollectedEvent(long Amount, Vector3 Position, string Id, string From) : IEvent
{
    /// <summary>
    /// For gains without a place in the scene. It chains to the main constructor with the position
    /// filled in: 5, "a", "b" becomes Amount 5, Position (0, 0, 0), Id "a", From "b". Handlers
    /// can't tell this from a gain at the world's origin.
    /// </summary>
    public MercenaryCollectedEvent(long amount, string id, string from) : this(amount, Vector3.Zero, id, from) { }
}

/// <param name="Id">Of his type.</param>
public readonly record struct MercenaryUpgradedEvent(
    MercenaryState MercenaryState, string Id, bool IsMaxUpgrade, bool MovedToAltar) : IEvent;

public readonly record struct MercenaryPlacedAtAltarEvent(string MercenaryId) : IEvent;

/// <param name="MercenariesId">Its owner fills it anew at the next collection: read it at once or copy it.</param>
public readonly record struct MercenariesChangedEvent(IReadOnlyList<string> MercenariesId) : IEvent;

public readonly record struct MercenariesAltarUpgradedEvent(AltarUpgradeData.UpgradeType UpgradeType, int UpgradedLevel) : IEvent;
/// <summary>
/// The read-only interface only stops handlers from changing the list through it; whoever owns the
/// list may still do so.
/// </summary>
public readonly record struct AltarRosterUpgradedEvent(IReadOnlyList<string> AwaitingMercenaries) : IEvent;
public readonly record struct CollectAllRewardFromAltarEvent : IEvent;

// Talents
/// <param name="LevelsSum">How many steps were taken.</param>
public readonly record struct TalentsUpgradedEvent(int LevelsSum, TalentType TalentType, int TypeLevel) : IEvent;

// Roulette, tarot cards, linear quests
/// <param name="Cost">-1 when an advert paid.</param>
public readonly record struct RouletteRolledEvent(long Cost, string ItemId) : IEvent;

public readonly record struct TaroCardEquippedEvent(string Id) : IEvent;

public readonly record struct TaroCardEnhancementRequestedEvent(
    EquipmentItemInfo CardInfo, IReadOnlyList<EquipmentItemInfo> CommonCardsList, TaroUpgradeData UpgradeData,
    TaroCardRareness NextRareness) : IEvent;

public readonly record struct LinearQuestCompletedEvent(int Number) : IEvent;
