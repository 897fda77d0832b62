using Embermoor.Core.Startup;
using Embermoor.UI.Badges;

namespace Embermoor.Modes.Arena;

/// <summary>The arena master's marker: the player's rating has earned a reward.</summary>
public sealed class ArenaNPCNotificationView : NPCNotificationView
{
    protected override bool HasSomething => GameCore.Instance.FakeMultiplayerManager.HasCompletedRewardRequirements();

    protected override void Subscribe() => GameCore.Instance.EventManager.SubscribeTo<FinishArenaBattle>(Check);
}
