using Embermoor.Core.Graphics;
using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Services.Platform;

namespace Embermoor.UI.Settings;

/// <summary>Names the graphics quality, and opens the window in which the player chooses another.</summary>
public sealed class QualitySettingsButton : Component
{
    [Content(Required = true)] private LocalizationText _buttonText = null!;
    [Content(Required = true)] private QualitySelectWindow _popUpWindow = null!;

    private QualityManager? _qualityManager;

    protected override void OnStarted()
    {
        Get<Button>()!.OnClick += _popUpWindow.ShowRequest;
        _qualityManager = GameCore.Instance.QualityManager;
        _qualityManager.OnQualityChanged += SetQualitySetting;
        SetQualitySetting(_qualityManager.CurrentQuality);
    }

    protected override void OnDestroyed() => _qualityManager?.OnQualityChanged -= SetQualitySetting;

    private void SetQualitySetting(QualitySetting quality) =>
        _buttonText.ChangeLocalizationKey(ConstDefaults.Settings.GetQualitySettingKey(quality));
}
