using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Services.Sounds;

namespace Embermoor.UI.Unlocks;

/// <summary>The button of a feature that has just opened. It takes one click.</summary>
public sealed class NewFeatureView : Component
{
    [Content(Required = true)] private Button _button = null!;
    [Content(Required = true)] private Image _icon = null!;
    [Content(Required = true)] private LocalizationText _title = null!;

    /// <summary>What fades after the click, so that the button flies alone.</summary>
    [Content(Required = true)] private Group _decoration = null!;

    public void Show(UnlockIcon feature, Action onClick)
    {
        _icon.Picture = feature.Picture;
        _title.ChangeLocalizationKey(feature.TitleKey);
        _button.OnClick += () =>
        {
            Get<Group>()!.TakesPointer = false;
            _decoration.FadeTo(0, 0.3);
            AudioController.Instance.PlaySound(UISounds.NpcAcept);
            onClick();
        };
    }
}
