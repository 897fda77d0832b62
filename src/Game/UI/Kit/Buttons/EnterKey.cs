using Embermoor.Engine;

namespace Embermoor.UI.Kit.Buttons;

/// <summary>
/// Lets the Enter key press the button if it is the amber one and has no price: the player may have meant the key for a pop-up that has
/// just closed. All standard buttons have this component.
/// </summary>
public sealed class EnterKey : ControlKey
{
    private const string Amber = "Button.Main";

    protected override (string Action, Key Key) Binding => ("Confirm", Key.Enter);
    protected override bool Applies => Get<Image>()?.Piece == Amber && Get<PriceButton>() is not { HasPrice: true };
}
