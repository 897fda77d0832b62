using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.Home;

/// <summary>Offers the way home. It wears a dot until it was pressed once.</summary>
public sealed class TeleportButton : OpenBattleWindowButton<TeleportToBaseWindowData>
{
    private const string TriggeredOnceKey = "TeleportButtonTriggeredOncePrefKey";

    [Content(Required = true)] private SceneObject _notification = null!;

    protected override void OnStarted() => _notification.Active = !Preferences.Has(TriggeredOnceKey);

    protected override void ButtonPressed()
    {
        if (!Preferences.Has(TriggeredOnceKey))
        {
            Preferences.SetInt(TriggeredOnceKey, 1);
            Preferences.Flush();
        }

        _notification.Active = false;
        base.ButtonPressed();
    }
}
