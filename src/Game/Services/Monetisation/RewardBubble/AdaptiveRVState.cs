using Embermoor.Services.Monetisation.Adverts;

namespace Embermoor.Services.Monetisation.RewardBubble;

/// <summary>The stage of the reward bubble. Simple offers gold and crystals, SpecialRv draws its offers from pools.</summary>
public enum RvType { Simple = 1, SpecialRv = 2 }

public sealed class AdaptiveRVState : TrackingState
{
    public Dictionary<TypeReward, int> NumberOfPasses { get; } = [];
    public RvStageState SimpleStage { get; } = new() { TypeOfRv = RvType.Simple };
    public RvStageState AdaptiveStage { get; } = new() { TypeOfRv = RvType.SpecialRv };

    /// <summary>Either the simple or the adaptive stage. Every start of the game begins with the simple one.</summary>
    public RvStageState CurrentStageState { get; set; } = null!;
}

public sealed class RvStageState
{
    public RvType TypeOfRv { get; init; }
    public int NumberOfRefusing { get; set; }
}
