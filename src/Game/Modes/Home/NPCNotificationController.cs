using Embermoor.Battle.World.Stage;
using Embermoor.Engine;
using Embermoor.UI.Badges;

namespace Embermoor.Modes.Home;

/// <summary>
/// Hides the mark over a person in the hub while the hero is beside that person. It comes back when he goes, if he has only walked past or
/// there is something new.
/// </summary>
public sealed class NPCNotificationController : PlayerTrigger
{
    /// <summary>The mark to hide. If this is empty, the one on the same object is used.</summary>
    [Content] private NPCNotificationView? _notificationView = null;

    private bool _wasShown;

    private NPCNotificationView? View => _notificationView ?? Get<NPCNotificationView>();

    protected override void OnPlayerInTrigger()
    {
        base.OnPlayerInTrigger();
        _wasShown = View is { IsShown: true };
        View?.SetState(false);
        View?.SetStateLock(true);
    }

    protected override void OnPlayerExitTrigger()
    {
        View?.SetStateLock(false);
        if (_wasShown && Get<StandingTrigger>() is not { HasReacted: true } || View is { IsResting: false })
            View?.CheckNotificationState();
    }
}
