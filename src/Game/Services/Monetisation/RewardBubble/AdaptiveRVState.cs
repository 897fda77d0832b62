using Embermoor.Services.Monetisation.Adverts;

namespace Embermoor.Services.Monetisation.RewardBubble;

public enum RvType { Simple = 1, SpecialRv = 2 }

/// <param name="RvData">Null for a simple offer.</param>
public readonly record struct ShowRvEvent(AdaptiveRVData? RvData, int DisplayingAdvertiseRewardSec) : IEvent
{
    public RvType RvType => RvData == null ? RvType.Simple : RvType.SpecialRv;
}

/// <summary>The player let the bubble pass, closed its window, or didn't watch to the end.</summary>
public readonly record struct RefuseRvEvent(TypeReward TypeReward) : IEvent;

public sealed class AdaptiveRVState : TrackingState
{
    public Dictionary<TypeReward, int> NumberOfPasses { get; } = [];
    public RvStageState SimpleStage { get; } = new() { TypeOfRv = RvType.Simple };
    public RvStageState AdaptiveStage { get; } = new() { TypeOfRv = RvType.SpecialRv };

    /// <summary>One of the two. Every start begins with the simple one.</summary>
    public RvStageState CurrentStageState { get; set; } = null!;
}

public sealed class RvStageState
{
    public RvType TypeOfRv { get; init; }
    public int NumberOfRefusing { get; set; }
}
