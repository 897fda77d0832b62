namespace Embermoor.Modes.Dungeons;

/// <summary>Hides its object while the hero is in a dungeon, such as the weather and the sounds of the land.</summary>
public sealed class InDungeonVisibility : ModeVisibility
{
    public InDungeonVisibility() => HiddenIn = BattleModes.Dungeon;
}
