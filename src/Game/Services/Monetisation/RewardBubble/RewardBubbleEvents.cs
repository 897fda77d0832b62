using Embermoor.Services.Monetisation.Adverts;

namespace Embermoor.Services.Monetisation.RewardBubble;

/// <param name="RvData">Null for a simple offer.</param>
public readonly record struct ShowRvEvent(AdaptiveRVData? RvData, int DisplayingAdvertiseRewardSec) : IEvent
{
    public RvType RvType => RvData == null ? RvType.Simple : RvType.SpecialRv;
}

/// <summary>
/// Pushed when the player didn't take the bubble's offer: he let it pass, closed its window, or didn't watch the advert to the end.
/// </summary>
public readonly record struct RefuseRvEvent(TypeReward TypeReward) : IEvent;

public readonly record struct StartAdaptiveRvTickLogic : IEvent;
public readonly record struct ConsentRvEvent : IEvent;
