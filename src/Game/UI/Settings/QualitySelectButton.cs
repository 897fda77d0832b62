using Embermoor.Core.Graphics;
using Embermoor.Core.Loading;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.UI.Settings;

/// <summary>Offers one quality level, with a line on what it changes.</summary>
public sealed class QualitySelectButton : Component
{
    [Content(Required = true)] private LocalizationText _buttonText = null!;
    [Content(Required = true)] private LocalizationText _description = null!;
    [Content(Required = true)] private SceneObject _chosenMark = null!;

    public QualitySetting QualitySetting { get; private set; }
    public bool IsHighlighted => _chosenMark.Active;

    public void Setup(QualitySetting quality, bool isHighlighted)
    {
        var key = ConstDefaults.Settings.GetQualitySettingKey(quality);
        QualitySetting = quality;
        _buttonText.ChangeLocalizationKey(key);
        _description.ChangeLocalizationKey($"{key}_info");
        _chosenMark.Active = Get<Button>()!.Chosen = isHighlighted;
    }
}
