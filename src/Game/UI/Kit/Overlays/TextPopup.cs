using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Kit.Animations;

namespace Embermoor.UI.Kit.Overlays;

/// <summary>Shows a short message to the player when a <see cref="TextPopupEvent"/> is pushed.</summary>
public sealed class TextPopup : Component
{
    [Content(Required = true)] private Button _ok = null!;
    [Content(Required = true)] private Button _backgroundBtn = null!;
    [Content(Required = true)] private LocalizationText _title = null!;
    [Content(Required = true)] private LocalizationText _description = null!;
    [Content(Required = true)] private Transform _window = null!;
    [Content] private TweenScale _showing = new();
    [Content] private TweenScale _hiding = new() { Scale = 0 };

    private Tween? _tween;

    public void Show(string titleKey, string descriptionKey, params object?[] arguments)
    {
        Object.Active = true;
        _title.ChangeLocalizationKey(titleKey);
        _description.SetLocalizationArgs(arguments);
        _description.ChangeLocalizationKey(descriptionKey);
        _tween?.Stop();
        _tween = _showing.Play(_window);
    }

    public void Hide()
    {
        _tween?.Stop();
        _tween = _hiding.Play(_window).OnEnd(InstantHide);
    }

    public void InstantHide() => Object.Active = false;

    protected override void OnCreated()
    {
        GameCore.Instance.EventManager.SubscribeTo<TextPopupEvent>(OnAsked);
        _ok.OnClick += Hide;
        _backgroundBtn.OnClick += Hide;
        _window.LocalScale = new(_hiding.Scale);
        InstantHide();
    }

    private void OnAsked(TextPopupEvent e) => Show(e.TitleLocalizationKey, e.DescriptionLocalizationKey, e.Arguments);
}
