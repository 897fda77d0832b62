using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.UI.Settings;

public sealed class VersionUiController : TranslatedView
{
    [Content(Required = true)] private Label _text = null!;
    [Content(Required = true)] private string _localizationKey = "";

    protected override void ActualizeText() => _text.Text = $"{Translations.Get(_localizationKey)} {Device.Version}";
}
