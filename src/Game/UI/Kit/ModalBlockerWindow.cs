using Embermoor.Core.Startup;

namespace Embermoor.UI.Kit;

/// <summary>Takes every touch of the screen while a load, a purchase or an advert is under way.</summary>
public sealed class ModalBlockerWindow : ImmortalSingleton<ModalBlockerWindow>
{
    public void Show() => Object.Active = true;
    public void Hide() => Object.Active = false;
}
