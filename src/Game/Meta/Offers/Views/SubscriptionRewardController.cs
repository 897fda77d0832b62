using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Shop;

namespace Embermoor.Meta.Offers.Views;

/// <summary>Collects the subscription's daily reward: when play begins, after the purchase, and when the focus changes.</summary>
public sealed class SubscriptionRewardController : Component
{
    /// <summary>
    /// The pause before the reward, in game time. Otherwise it would show behind the loading screen, or get lost when a window opens.
    /// </summary>
    private const double SecondsAfterStart = 1;

    protected override void OnCreated()
    {
        GameCore.Instance.EventManager.SubscribeTo<SubscriptionEvent>(_ => Collect());
        GameCore.Instance.EventManager.SubscribeTo<GameLoaded>(_ => After(SecondsAfterStart, Collect, Clock.Game));
    }

    protected override void OnApplicationPause(bool paused) => Collect();

    private void Collect()
    {
        if (IsLive)
            GameCore.Instance.SubscriptionStateManager.TryGetDailyReward();
    }
}
