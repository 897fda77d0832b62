using Embermoor.Engine;
using Embermoor.Services.Sounds;

namespace Embermoor.UI.Kit.Buttons;

/// <summary>Gives access to a standard button's components: the button itself, its sound and its animation.</summary>
public sealed class ButtonUITemplate : Component
{
    public Button Button => Get<Button>()!;
    public ButtonSoundOnClick ButtonSoundOnClick => Get<ButtonSoundOnClick>()!;
    public ButtonSqueezeAnimationOnClick ButtonSqueezeAnimationOnClick => Get<ButtonSqueezeAnimationOnClick>()!;
}
