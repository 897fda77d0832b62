using Embermoor.Services.Monetisation.Adverts;

namespace Embermoor.Services.Monetisation.RewardBubble;

/// <summary>What the reward bubble offers. Simple: gold or crystals. SpecialRv: a random reward from a pool.</summary>
public enum RvType { Simple = 1, SpecialRv = 2 }

public sealed class AdaptiveRVState : TrackingState
{
    public Dictionary<TypeReward, int> NumberOfPasses { get; } = [];
    public RvStageState SimpleStage { get; } = new() { TypeOfRv = RvType.Simple };
    public RvStageState AdaptiveStage { get; } = new() { TypeOfRv = RvType.SpecialRv };

    /// <summary>
    /// What the bubble offers now: <see cref="SimpleStage"/> or <see cref="AdaptiveStage"/>. Every start of the game begins with the simple
    /// one.
    /// </summary>
    public RvStageState CurrentStageState { get; set; } = null!;
}

public sealed class RvStageState
{
    public RvType TypeOfRv { get; init; }
    public int NumberOfRefusing { get; set; }
}
