using Embermoor.Engine;

namespace Embermoor.Modes.Waves.Views;

/// <summary>Shown after a checkpoint, with what it has paid. The player can continue or leave.</summary>
public sealed class MobsWaveContinueView : MobsWaveScreenView
{
    [Content(Required = true)] private MobsWaveResult _result = null!;
    [Content(Required = true)] private MobsWaveReward _reward = null!;
    [Content(Required = true)] private Button _continueButton = null!;

    public void SetWaveResultPercent(bool isLastWave, int percent)
    {
        _continueButton.Object.Active = !isLastWave;
        _result.Show(percent);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _continueButton.OnClick += () => Window.ShowHealingView();
    }

    protected override void Refresh() => _reward.SetupReward(Waves.PaidReward);
    protected override void OnCloseRequested() => Window.ShowRewardView();
}
