using Embermoor.Engine;

namespace Embermoor.Services.Sounds;

/// <summary>
/// Plays a sound when its object is pressed. On an object with a control, which plays a sound anyway (see <see cref="UIAudioController"/>),
/// this only selects the sound.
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
