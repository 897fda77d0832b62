using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Core.Saves;

/// <summary>Tells the player that nothing can be saved, before hours of play are lost.</summary>
public sealed class SaveWarning : Component, IUpdate
{
    public void Update()
    {
        if (!GameCore.Instance.StateProvider.IsFailing)
            return;

        GameCore.Instance.EventManager.PushEvent(new TextPopupEvent(LocalizationKeys.Saves.FailedTitle, LocalizationKeys.Saves.FailedText));
        Enabled = false;
    }
}
