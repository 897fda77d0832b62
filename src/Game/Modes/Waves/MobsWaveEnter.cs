using Embermoor.Battle.World.Stage;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.Waves;

/// <summary>
/// The trigger zone in front of the wave gate, which opens the gate's window. Not for a hero who is placed there after a run.
/// </summary>
public sealed class MobsWaveEnter : WindowByPlayerTrigger<MobsWaveEnterWindowData>
{
    protected override void OnPlayerInTrigger()
    {
        if (!MobsWaveController.Instance.IsPlaying)
            base.OnPlayerInTrigger();
    }
}

public sealed record MobsWaveEnterWindowData : IWindowData
{
    public string WindowName => "MobsWaveScreen";
    public WindowType Type => WindowType.MobsWaveEnter;
    public WindowPriority Priority => WindowPriority.Adventure;
}
