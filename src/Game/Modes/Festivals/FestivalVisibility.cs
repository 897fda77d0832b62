using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Modes.Festivals;

/// <summary>Hides its object between festivals: the button on the HUD, and the decoration at home.</summary>
public sealed class FestivalVisibility : Component
{
    protected override void OnCreated()
    {
        GameCore.Instance.EventManager.SubscribeTo<StartFestivalEvent>(OnStarted);
        GameCore.Instance.EventManager.SubscribeTo<FinishFestivalEvent>(OnFinished);
        Object.SetHidden(this, !GameCore.Instance.FestivalManager.IsFestivalExchangerActive());
    }

    private void OnStarted(StartFestivalEvent e) => Object.SetHidden(this, false);
    private void OnFinished(FinishFestivalEvent e) => Object.SetHidden(this, true);
}
