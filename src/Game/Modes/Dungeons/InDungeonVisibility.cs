namespace Embermoor.Modes.Dungeons;

/// <summary>Hides its object, such as the weather or the chapter's sounds, while the hero is in a dungeon.</summary>
public sealed class InDungeonVisibility : ModeVisibility
{
    public InDungeonVisibility() => HiddenIn = BattleModes.Dungeon;
}
