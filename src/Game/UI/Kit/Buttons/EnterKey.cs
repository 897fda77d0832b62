using Embermoor.Engine;

namespace Embermoor.UI.Kit.Buttons;

/// <summary>Enter presses the amber button. Every standard button has this, so its colour alone decides.</summary>
public sealed class EnterKey : ControlKey
{
    private const string Amber = "Button.Main";

    protected override (string Action, Key Key) Binding => ("Confirm", Key.Enter);
    protected override bool Applies => Get<Image>()?.Piece == Amber;
}
