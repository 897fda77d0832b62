using Embermoor.Engine;

namespace Embermoor.Services.Sounds;

/// <summary>Clicks as soon as it is pressed.</summary>
public sealed class ButtonSoundOnClick : Component, IPointerDown
{
    public void OnPointerDown(PointerEvent pointer) => AudioController.Instance.PlaySound(UISounds.ButtonClick);
}
