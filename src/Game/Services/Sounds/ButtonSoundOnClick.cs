using Embermoor.Engine;

namespace Embermoor.Services.Sounds;

/// <summary>
/// Sounds as soon as it is pressed. Controls click by themselves (see <see cref="UIAudioController"/>), so beside one this only says with
/// which sound.
/// </summary>
public sealed class ButtonSoundOnClick : Component, IPointerDown
{
    public UISounds Sound { get; set; } = UISounds.ButtonClick;

    public void OnPointerDown(PointerEvent pointer)
    {
        if (Get<Control>() == null)
            AudioController.Instance.PlaySound(Sound);
    }
}
