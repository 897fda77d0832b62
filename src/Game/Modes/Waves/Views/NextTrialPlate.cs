using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Modes.Waves.Views;

/// <summary>The lock over the wave gate's name, with the level that opens the next trial. It shows while no trial is open.</summary>
public sealed class NextTrialPlate : Component
{
    [Content(Required = true)] private SceneObject _plate = null!;
    [Content(Required = true)] private LocalizationText _level = null!;

    protected override void OnCreated()
    {
        GameCore.Instance.EventManager.SubscribeTo<LevelChangedEvent>(Refresh);
        GameCore.Instance.EventManager.SubscribeTo<MobsWaveBattleFinishedEvent>(Refresh);
        Refresh();
    }

    private void Refresh<TEvent>(TEvent e) => Refresh();

    private void Refresh()
    {
        var waves = GameCore.Instance.MobsWavesManager;
        _plate.Active = !waves.IsEnoughCharacterLevelToNextWave(out var level) && !waves.AllWavesCompleted();
        _level.SetLocalizationArgs(level);
    }
}
