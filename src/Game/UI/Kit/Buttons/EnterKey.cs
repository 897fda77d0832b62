using Embermoor.Engine;

namespace Embermoor.UI.Kit.Buttons;

/// <summary>
/// Enter presses the amber button, unless the store is to be paid or a pop-up has just closed. Every standard button has this, so its
/// colour decides.
/// </summary>
public sealed class EnterKey : ControlKey
{
    private const string Amber = "Button.Main";

    /// <summary>For a question that is asked often, and whose yes is red.</summary>
    public bool AnyColour { get; set; }

    protected override (string Action, Key Key) Binding => ("Confirm", Key.Enter);
    protected override bool Applies => (AnyColour || Get<Image>()?.Piece == Amber) && Get<PriceButton>() is not { TakesEnter: false };
}
