using System.Globalization;
using Embermoor.Core.Collections;
using Embermoor.Engine;
using Newtonsoft.Json;

namespace Embermoor.Battle.Logic.LuckyWheel;

/// <summary>
/// The fortune teller's wheels: <see cref="Boss"/> is free, <see cref="Special"/> turns for an advert. No chapter has
/// <see cref="Starting"/>.
/// </summary>
public enum LuckyWheelType { Starting, Boss, Special }

/// <summary>What can be won at the fortune teller's wheel: crystals, gold or an ability.</summary>
public enum RewardType { SoftCurrency, HardCurrency, Ability }

/// <summary>A prize that can be on the fortune teller's wheels in a chapter.</summary>
public sealed class LuckyWheelItemData : IWeighted
{
    [JsonProperty("wheel")]
    public required LuckyWheelType Wheel { get; init; }

    [JsonProperty("reward_type")]
    public required RewardType RewardType { get; init; }

    [JsonProperty("parameters")]
    public required IReadOnlyDictionary<string, string> Parameters { get; init; }

    /// <summary>
    /// Number of the fortune teller's visit in which the prize can be on a wheel, as counted by <c>Visits</c>; 0 for all visits.
    /// </summary>
    [JsonProperty("stage")]
    public int Stage { get; init; }

    [JsonProperty("weight")]
    public float Weight { get; init; }

    /// <summary>Number of the list to which an ability belongs, counted from 0. A wheel has one ability of each list.</summary>
    [JsonProperty("listId")]
    public int ListId { get; init; }

    public bool Fits(int stage) => Stage == 0 || Stage == stage;
}

/// <summary>A prize in one of the slots of the fortune teller's wheel.</summary>
public abstract class RewardItemBase(RewardType rewardType, IReadOnlyDictionary<string, string> parameters)
{
    public const string TypeKey = "type";
    public const string AmountKey = "count";
    public const string ExperienceKey = "experience";
    public const string AbilityIdKey = "ability_id";

    public RewardType RewardType => rewardType;
    public IReadOnlyDictionary<string, string> Parameters => parameters;
    public abstract string IconName { get; }
    public virtual Colour Color => default;

    /// <summary>Reads a whole number from the parameters; 0 if the key is absent.</summary>
    protected int GetIntParam(string key) =>
        parameters.TryGetValue(key, out var text) ? int.Parse(text, CultureInfo.InvariantCulture) : 0;
}

public sealed class AbilityRewardItem(IReadOnlyDictionary<string, string> parameters) : RewardItemBase(RewardType.Ability, parameters)
{
    public AbilityRewardItem(string abilityId) : this(new Dictionary<string, string> { [AbilityIdKey] = abilityId }) { }

    public string AbilityId => Parameters[AbilityIdKey];
    public override string IconName => AbilityId;
}

/// <param name="crystalsFactor">The factor of the hero's equipment on crystals.</param>
public sealed class CurrencyRewardItem(RewardType rewardType, IReadOnlyDictionary<string, string> parameters, float crystalsFactor)
    : RewardItemBase(rewardType, parameters)
{
    public const string BigType = "big";

    /// <summary>How rich the prize looks, which decides its icon and colour: "small", "mid" or "big".</summary>
    public string Size => Parameters[TypeKey];

    public override string IconName =>
        RewardType == RewardType.HardCurrency ? "icon_hard" : Size == BigType ? "icon_soft_big" : "icon_soft_small";

    public override Colour Color => Size switch
    {
        "mid" => Colour.FromBits(0x4A94FEFF),
        BigType => Colour.FromBits(0xA552FDFF),
        _ => Colour.White,
    };

    public int GetAmount() => (int)(GetIntParam(AmountKey) * crystalsFactor);
    public int GetExperience() => GetIntParam(ExperienceKey);
}

/// <summary>The prizes on a wheel, and the index of the one that the player wins.</summary>
public sealed record LuckyWheelWorkResult(IReadOnlyList<RewardItemBase> Items, int WinItemIndex)
{
    public RewardItemBase WinItem => Items[WinItemIndex];
}
