using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.UI.Settings;

/// <summary>Opens the window in which the player chooses a language.</summary>
public sealed class LanguageSettingsButton : Component
{
    [Content(Required = true)] private LanguageSelectWindow _popUpWindow = null!;

    protected override void OnCreated() => Get<Button>()!.OnClick += _popUpWindow.ShowRequest;
}
