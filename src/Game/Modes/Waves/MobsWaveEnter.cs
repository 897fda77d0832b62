using Embermoor.Battle.World.Stage;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.Waves;

/// <summary>The zone before the wave gate. A hero who comes back from a run lands in it, and is left in peace.</summary>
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
