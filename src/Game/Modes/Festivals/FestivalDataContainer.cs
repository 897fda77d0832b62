using Embermoor.Core.Balance;
using Embermoor.Modes.RecurringEvents;
using Newtonsoft.Json;

namespace Embermoor.Modes.Festivals;

public sealed class FestivalDataContainer : IDefinition
{
    [JsonConverter(typeof(SingleRecordConverter))]
    public required FestivalCommonData CommonData { get; init; }

    public required EntityLookup<FestivalChallengeConditions> Challenges { get; init; }
    public required EntityLookup<FestivalRewardExchangeData> RewardData { get; init; }
    public required EntityLookup<FestivalMilestoneRewardData> MilestoneRewardData { get; init; }

    [JsonConverter(typeof(SingleRecordConverter))]
    public required FestivalPinataMiniGameData PinataMiniGameData { get; init; }

    [JsonProperty("bossData")]
    public required EntityLookup<FestivalPinataBossData> PinataBossData { get; init; }

    /// <summary>The festival with its dates. If it repeats, these are the dates of its first occurrence that has not ended yet.</summary>
    public Festival GetFestival(DateTime now)
    {
        var written = new Festival(
            EventCalendar.Parse(CommonData.Start), EventCalendar.Parse(CommonData.End), EventCalendar.Parse(CommonData.ExchangerEnd),
            Challenges, RewardData);
        return CommonData.RepeatEveryMonths > 0 ? written.InSeason(now, CommonData.RepeatEveryMonths) : written;
    }

    public IReadOnlyList<float> GetBossLootOnDamageData(string bossId) =>
        PinataBossData.TryGetValue(bossId, out var boss) ? boss.LootOnHp : [];
}

/// <summary>One festival with its dates. Challenges and games run until <see cref="End"/>.</summary>
public sealed record Festival(
    DateTime Start, DateTime End, DateTime ExchangerEnd,
    IReadOnlyList<FestivalChallengeConditions> Challenges, IReadOnlyList<FestivalRewardExchangeData> Exchanges)
{
    public Festival InSeason(DateTime now, int periodMonths)
    {
        var months = ((now.Year - ExchangerEnd.Year) * 12 + now.Month - ExchangerEnd.Month) / periodMonths * periodMonths;
        if (now > ExchangerEnd.AddMonths(months))
            months += periodMonths;

        var start = Start.AddMonths(months);
        return new Festival(
            start, End.AddMonths(months), ExchangerEnd.AddMonths(months),
            [.. Challenges.Select(challenge => SeasonEntity.CopyForSeason(challenge, start))],
            [.. Exchanges.Select(exchange => exchange.IsSharedBySeasons ? exchange : SeasonEntity.CopyForSeason(exchange, start))]);
    }
}

[SheetPageRef("LimitedFestivals_CommonData")]
public sealed class FestivalCommonData
{
    /// <summary>The start in UTC, such as "31/12/2026 00:00". The other dates have the same format.</summary>
    public required string Start { get; init; }
    public required string End { get; init; }
    public required string ExchangerEnd { get; init; }

    /// <summary>The number of months after which the festival comes back. With 0, it takes place only once, on the given dates.</summary>
    public int RepeatEveryMonths { get; init; }

    public string CurrencyIcon { get; init; } = "";
    public int OpenMiniGamesByLevel { get; init; }
}

[SheetPageRef("FestivalChallenges")]
public sealed class FestivalChallengeConditions : ChallengeConditions;

[SheetPageRef("FestivalExchangeData")]
public sealed class FestivalRewardExchangeData : ExchangeData
{
    /// <summary>
    /// True if the available count is a limit for all occurrences of the festival together, for rewards that can be owned only once.
    /// </summary>
    public bool IsSharedBySeasons { get; init; }
}

[SheetPageRef("MilestoneRewardData")]
public sealed class FestivalMilestoneRewardData : Entity
{
    public required IReadOnlyDictionary<string, int> Reward { get; init; }

    /// <summary>The number of stars that the player has to spend in the exchanger, over all festivals, to reach the milestone.</summary>
    public int RequiredExperience { get; init; }
}

[SheetPageRef("PinataMiniGameData")]
public sealed class FestivalPinataMiniGameData
{
    public long RewardForBoss { get; init; }
    public float DurationInSec { get; init; }

    /// <summary>The text keys of what the pinata says when it is hit. One is picked at random.</summary>
    public IReadOnlyList<string> BossPhrases { get; init; } = [];

    public float BossShowDialogSec { get; init; }
}

[SheetPageRef("PinataBossData")]
public sealed class FestivalPinataBossData : Entity
{
    /// <summary>
    /// Health points of the pinata: whenever its health has fallen to the next of these values, it drops loot. Has to be sorted from high
    /// to low.
    /// </summary>
    public required IReadOnlyList<float> LootOnHp { get; init; }
}
