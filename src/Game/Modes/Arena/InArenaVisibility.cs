namespace Embermoor.Modes.Arena;

/// <summary>Hides its object during a duel.</summary>
public sealed class InArenaVisibility : ModeVisibility
{
    public InArenaVisibility() => HiddenIn = BattleModes.Arena;
}
