using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Modes.Waves.Views;

// A checkpoint opens the continue view, which leads to the healing or the reward view. A death opens the fail view, then its offer.
public sealed partial class MobsWaveWindow
{
    [Content(Required = true)] private MobsWaveContinueView _continueView = null!;
    [Content(Required = true)] private MobsWaveOfferOfHealingView _healingView = null!;
    [Content(Required = true)] private MobsWaveRewardView _rewardView = null!;
    [Content(Required = true)] private MobsWaveFailView _failView = null!;
    [Content(Required = true)] private MobsWaveDeathOfferView _deathOfferView = null!;

    private MobsWaveScreenView? _view;

    /// <summary>Pauses the game while the results of a fight are shown.</summary>
    private PauseHold? _pause;

    public bool IsWaitingPlayer => _view != null;

    private static MobsWavesManager Waves => GameCore.Instance.MobsWavesManager;

    public void ShowHealingView() => Show(_healingView);
    public void ShowRewardView() => Show(_rewardView);

    public void ShowDeathOffer(FailWaveEvent defeat)
    {
        _deathOfferView.SetupWaveData(defeat);
        if (Waves.CollectedReward.Values.Any(amount => amount > 0))
            Show(_deathOfferView);
        else
            _deathOfferView.Close(isAdvertWatched: false);
    }

    /// <summary>Hides the current view and resumes the game.</summary>
    public void HideWindows()
    {
        _view?.HideRequest();
        _view = null;
        ReleasePause();
    }

    protected override void Unsubscribe() => ReleasePause();

    private void ShowCheckpoint(CompleteWaveEvent e)
    {
        if (!Waves.IsEnoughCharacterLevelToNextWave(out _))
        {
            ShowRewardView();
            return;
        }

        Show(_continueView);
        _continueView.SetWaveResultPercent(e.IsLastWave, e.ResultPercent);
    }

    private void ShowDefeat(FailWaveEvent e)
    {
        Show(_failView);
        _failView.SetWaveData(e);
    }

    private void Show(MobsWaveScreenView view)
    {
        _pause ??= GameCore.Instance.PauseManager.Hold();
        _view?.HideRequest();
        (_view = view).ShowRequest();
    }

    private void ReleasePause()
    {
        _pause?.Dispose();
        _pause = null;
    }
}
