using Embermoor.Battle.UI.Windows;
using Embermoor.Engine;
using Embermoor.UI.Kit.Animations;
using Embermoor.UI.Windows;

namespace Embermoor.UI.Settings;

public sealed record SettingsWindowData : IWindowData
{
    public static readonly SettingsWindowData Default = new();

    public string WindowName => "SettingsWindow";
    public WindowType Type => WindowType.Settings;
}

/// <summary>Pauses the game, and lets the player silence it or end it.</summary>
public sealed class SettingsWindow : BattleWindow<SettingsWindowData>
{
    [Content(Required = true)] private Button _closeButton = null!;
    [Content(Required = true)] private Button _continueButton = null!;
    [Content(Required = true)] private Button _quitButton = null!;
    [Content(Required = true)] private Group _panel = null!;
    [Content(Required = true)] private WindowFadeAnimation _showAnimation = null!;

    public override bool IsNeedToPauseGame => true;

    protected override void OnCreated()
    {
        base.OnCreated();
        _closeButton.OnClick += HideRequest;
        _continueButton.OnClick += HideRequest;
        _quitButton.OnClick += Application.Quit;
    }

    protected override void ProcessShow()
    {
        base.ProcessShow();
        _panel.Alpha = 0;
        _showAnimation.ProcessShow(_panel, _panel.Transform);
    }
}

public sealed class SettingsWindowButton : OpenBattleWindowButton
{
    protected override IWindowData WindowData => SettingsWindowData.Default;
}
