using System.Globalization;
using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Meta.Offers;

/// <summary>The rules for showing offer packs to the player. An offer and its pack have the same id.</summary>
public sealed class OfferDataContainer : IDefinition
{
    public required OfferCommonData CommonData { get; init; }

    /// <summary>Not used, but part of the definitions' format.</summary>
    public IReadOnlyList<OfferTitleColor> Colors { get; init; } = [];

    public EntityLookup<OfferConfig> Offers { get; init; } = [];
    public EntityLookup<SpecialOfferConfig> SpecialOffers { get; init; } = [];
    public EntityLookup<OfferTriggersConfig> Triggers { get; init; } = [];

    /// <summary>The conditions of each offer by the offer's id, in the order of the offers' first rows.</summary>
    [JsonIgnore]
    public ILookup<string, OfferCondition> Conditions => field ??= ConditionRows.ToLookup(condition => condition.OfferId);

    [JsonProperty("conditions")]
    private List<OfferCondition> ConditionRows { get; init; } = [];
}

[SheetPageRef("OffersCommonData")]
public sealed class OfferCommonData
{
    /// <summary>Seconds after an offer was shown in which only offers with high priority can open.</summary>
    public long OfferShowingCooldown { get; init; }
}

[SheetPageRef("OffersData")]
public sealed class OfferConfig : Entity
{
    /// <summary>How many times the player can buy the offer; no limit if it is below 1.</summary>
    public int BuyLimit { get; init; }

    /// <summary>How many times the offer can be shown; no limit if it is below 1.</summary>
    public int ShowLimit { get; init; }

    /// <summary>Seconds from the end of the offer's sale until it can be shown again.</summary>
    public long Cooldown { get; init; }

    public string TriggerId { get; init; } = "";
    public bool HighPriority { get; init; }
    public bool IsActive { get; init; }
}

/// <summary>Settings of an offer that can also appear in the shop or on the HUD. Offers without such a row never do.</summary>
[SheetPageRef("SpecialOffersData")]
public sealed class SpecialOfferConfig : Entity
{
    private const string DateFormat = "dd/MM/yyyy HH:mm";

    /// <summary>Whether the offer never appears in the shop.</summary>
    public bool OnlyNow { get; init; }

    /// <summary>Whether the offer appears in the shop by its conditions alone, without having been shown before.</summary>
    public bool QuietOffer { get; init; }

    public bool IsIconOffer { get; init; }

    /// <summary>How many seconds the offer's icon stays on the HUD. Below 1, it stays until the offer is bought.</summary>
    public long IconOfferTimer { get; init; }

    public string? IconOfferFront { get; init; }
    public string? IconOfferBack { get; init; }

    /// <summary>
    /// The start or the end of the time in which the offer is available, in UTC, as day/month/year: "31/05/2024 10:00". Any other text sets
    /// no limit.
    /// </summary>
    public string? StartDate { get; init; }

    /// <inheritdoc cref="StartDate"/>
    public string? EndDate { get; init; }

    public bool IsAvailableAt(DateTime now) => now > (Read(StartDate) ?? DateTime.MinValue) && now < (Read(EndDate) ?? DateTime.MaxValue);

    private static DateTime? Read(string? text) =>
        DateTime.TryParseExact(text, DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date) ? date : null;
}

[SheetPageRef("OfferConditions")]
public sealed class OfferCondition : ICondition
{
    public required string OfferId { get; init; }

    [JsonProperty("conditionType")]
    [SheetColumnName("ConditionType")]
    public ActionType ActionType { get; init; }

    /// <summary>
    /// The id of the item, skin, store product, enemy or offer that the condition is about. Not needed for conditions such as PlayerLevel.
    /// </summary>
    public string CompareId { get; init; } = "";

    /// <summary>The number to compare with. If the condition is a yes-or-no question, a number above 0 expects yes.</summary>
    public int CompareCounter { get; init; }

    public CompareType CompareType { get; init; }
    [SheetColumnName("AndOrOr")] public ComparerType AndOrOrType { get; init; }
}

[SheetPageRef("OfferTriggers")]
public sealed class OfferTriggersConfig : Entity
{
    public OfferTriggers TriggerType { get; init; }
}

[SheetPageRef("OfferTitleColor")]
public sealed class OfferTitleColor : Entity
{
    public byte R { get; init; }
    public byte G { get; init; }
    public byte B { get; init; }
}

/// <summary>
/// When an offer can open: Base when the hero returns home, Death when he rises after his death, Start when the game is loaded.
/// </summary>
public enum OfferTriggers { Nothing, Base, Death, Start, InventoryOpen, DungeonCompleted }

/// <summary>
/// What a condition of an offer checks. AnyBuy is the number of all store purchases, ItemDressed whether an item is worn, KilledBy the
/// deaths by the last killer, Kill the kills of an enemy. Subscription is never met.
/// </summary>
public enum ActionType : byte
{
    None, PlayerLevel, ItemBought, AnyBuy, BattlePass, Subscription, ItemDressed, ItemInInventory, KilledBy, OfferDiscard, Kill,
}
