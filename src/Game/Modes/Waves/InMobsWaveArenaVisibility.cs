namespace Embermoor.Modes.Waves;

/// <summary>Hides its object while the hero fights waves in the arena.</summary>
public sealed class InMobsWaveArenaVisibility : ModeVisibility
{
    public InMobsWaveArenaVisibility() => HiddenIn = BattleModes.Waves;
}
