using Embermoor.Engine;

namespace Embermoor.Modes.Waves.Views;

/// <summary>Shown after the hero's death. Says how many percent of other players he has beaten.</summary>
public sealed class MobsWaveFailView : MobsWaveScreenView
{
    [Content(Required = true)] private MobsWaveResult _result = null!;

    private FailWaveEvent _defeat;

    public void SetWaveData(FailWaveEvent defeat)
    {
        _defeat = defeat;
        _result.Show(defeat.ResultPercent);
    }

    protected override void OnCloseRequested() => Window.ShowDeathOffer(_defeat);
}
