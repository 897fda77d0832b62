namespace Embermoor.Modes.Waves;

/// <summary>Hides its object during a run of waves.</summary>
public sealed class InMobsWaveArenaVisibility : ModeVisibility
{
    public InMobsWaveArenaVisibility() => HiddenIn = BattleModes.Waves;
}
