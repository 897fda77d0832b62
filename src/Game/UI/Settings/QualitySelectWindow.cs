using Embermoor.Core.Graphics;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Services.Platform;
using Embermoor.UI.Kit.Lists;
using Embermoor.UI.Windows;

namespace Embermoor.UI.Settings;

/// <summary>Lets the player choose the graphics quality. It stays open, so that he can compare the levels on the world behind it.</summary>
public sealed class QualitySelectWindow : FramedPopUp
{
    [Content(Required = true)] private ListView _levels = null!;

    private QualityManager? _qualityManager;

    protected override void OnCreated()
    {
        _qualityManager = GameCore.Instance.QualityManager;
        _qualityManager.OnQualityChanged += OnQualityChanged;
        base.OnCreated();
    }

    protected override void OnDestroyed() => _qualityManager?.OnQualityChanged -= OnQualityChanged;

    protected override void Refresh() => _levels.Fill(
        QualityManager.AvailableQualities,
        (QualitySelectButton button, QualitySetting level) => button.Setup(level, level == _qualityManager!.CurrentQuality),
        onClick: level => _qualityManager!.SetQuality(level, isChangedManually: true));

    private void OnQualityChanged(QualitySetting quality) => WindowFrame.Invalidate();
}
