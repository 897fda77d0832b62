using Embermoor.Core.Graphics;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Services.Platform;
using Embermoor.UI.Kit.Lists;
using Embermoor.UI.Windows;

namespace Embermoor.UI.Settings;

/// <summary>Lets the player choose the graphics quality. It stays open at the side, so that he can compare the levels.</summary>
public sealed class QualitySelectWindow : FramedPopUp
{
    [Content(Required = true)] private ListView _levels = null!;

    /// <summary>
    /// The other parts of the settings window. They are hidden while this window is open, since they would cover the world.
    /// </summary>
    private readonly List<SceneObject> _covers = [];

    private QualityManager? _qualityManager;

    protected override void OnCreated()
    {
        _qualityManager = GameCore.Instance.QualityManager;
        _qualityManager.OnQualityChanged += OnQualityChanged;
        base.OnCreated();
    }

    protected override Task ProcessShowAsync()
    {
        _covers.AddRange(Object.Parent?.Children.Where(sibling => sibling != Object && sibling.Active) ?? []);
        _covers.ForEach(cover => cover.Active = false);
        return base.ProcessShowAsync();
    }

    protected override Task ProcessHideAsync()
    {
        _covers.ForEach(cover => cover.Active = true);
        _covers.Clear();
        return base.ProcessHideAsync();
    }

    protected override void OnDestroyed() => _qualityManager?.OnQualityChanged -= OnQualityChanged;

    protected override void Refresh() => _levels.Fill(
        QualityManager.AvailableQualities,
        (QualitySelectButton button, QualitySetting level) => button.Setup(level, level == _qualityManager!.CurrentQuality),
        onClick: level => _qualityManager!.SetQuality(level, isChangedManually: true));

    private void OnQualityChanged(QualitySetting quality) => WindowFrame.Invalidate();
}
