using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Kit;
using Embermoor.UI.Kit.Animations;

namespace Embermoor.UI.Settings;

/// <summary>Lets the player choose the game's language.</summary>
public sealed class LanguageSelectWindow : PopUpWindow
{
    [Content(Required = true)] private Button _buttonClose = null!;
    [Content(Required = true)] private LanguageSelectButton _buttonPrefab = null!;
    [Content(Required = true)] private SceneObject _buttonsContainer = null!;
    [Content] private ImmersionShowHideAnimation.Settings _animationSettings = new();

    private WindowShowHideAnimation _showHideAnimation = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        _buttonClose.OnClick += HideRequest;
        _showHideAnimation = new ImmersionShowHideAnimation(_canvasGroup.Transform, _canvasGroup, _animationSettings);
        var localization = GameCore.Instance.Localization;
        foreach (var language in localization.AllowedLanguages)
            _buttonPrefab.Spawn(_buttonsContainer).Setup(localization, language);
    }

    protected override Task ProcessShowAsync() => _showHideAnimation.PlayShowAnimationAsync();
    protected override Task ProcessHideAsync() => _showHideAnimation.PlayHideAnimationAsync();
    protected override void OnDestroyed() => _showHideAnimation.Stop();
}
