using Embermoor.Engine;

namespace Embermoor.UI.Kit.Buttons;

/// <summary>
/// Lets the Enter key press the button if it is the amber one and <see cref="PriceButton.TakesEnter"/> allows it. All standard buttons
/// have this component.
/// </summary>
public sealed class EnterKey : ControlKey
{
    private const string Amber = "Button.Main";

    /// <summary>Reacts to Enter whatever the button's colour. For a frequent question whose confirm button is red.</summary>
    public bool AnyColour { get; set; }

    protected override (string Action, Key Key) Binding => ("Confirm", Key.Enter);
    protected override bool Applies => (AnyColour || Get<Image>()?.Piece == Amber) && Get<PriceButton>() is not { TakesEnter: false };
}
