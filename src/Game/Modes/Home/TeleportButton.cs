using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.Home;

/// <summary>
/// Button that teleports the hero to the hub, usable while he is outside of it. Shows a red dot until it was pressed once.
/// </summary>
public sealed class TeleportButton : OpenBattleWindowButton<TeleportToBaseWindowData>
{
    private const string TriggeredOnceKey = "TeleportButtonTriggeredOncePrefKey";

    [Content(Required = true)] private SceneObject _notification = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        GameCore.Instance.EventManager.SubscribeTo<ReturnToBaseEvent>(_ => SetUsable(false));
        GameCore.Instance.EventManager.SubscribeTo<LeaveFromBaseEvent>(_ => SetUsable(true));
    }

    protected override void OnStarted() => ShowDot();

    protected override void ButtonPressed()
    {
        if (!Preferences.Has(TriggeredOnceKey))
        {
            Preferences.SetInt(TriggeredOnceKey, 1);
            Preferences.Flush();
        }

        ShowDot();
        base.ButtonPressed();
    }

    private void SetUsable(bool isOut)
    {
        Get<Button>()!.Interactable = isOut;
        ShowDot();
    }

    private void ShowDot() => _notification.Active = Get<Button>()!.Interactable && !Preferences.Has(TriggeredOnceKey);
}
