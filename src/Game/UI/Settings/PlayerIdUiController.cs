using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Kit.Buttons;

namespace Embermoor.UI.Settings;

/// <summary>Shows the player's id, and copies it on a click.</summary>
public sealed class PlayerIdUiController : TranslatedView
{
    private const string EmptyIdKey = "Window_settings_not_authenticated";
    private const double CopiedSeconds = 1, FadeSeconds = 1;

    [Content(Required = true)] private ExtendedButton _idButton = null!;
    [Content(Required = true)] private Label _text = null!;
    [Content(Required = true)] private Group _copyText = null!;

    private Tween? _tween;

    protected override void OnCreated() => _idButton.OnClick += CopyId;

    protected override void OnDisabled()
    {
        base.OnDisabled();
        _tween?.Stop();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        StopCopyId();
    }

    protected override void ActualizeText()
    {
        var id = Device.UniqueId;
        _idButton.Interactable = id.Length > 0;
        _text.Text = id.Length > 0 ? id : Translations.Get(EmptyIdKey);
    }

    private void CopyId()
    {
        Device.CopyText(_text.Text);
        _tween?.Stop();
        (_copyText.Object.Active, _copyText.Alpha) = (true, 1);
        _tween = _copyText.FadeTo(0, FadeSeconds).Delay(CopiedSeconds).OnEnd(StopCopyId);
    }

    private void StopCopyId() => _copyText.Object.Active = false;
}
