using Embermoor.Engine;
using Embermoor.Services.Sounds;
using Embermoor.UI.Kit;

namespace Embermoor.Meta.Talents.Views;

/// <summary>
/// The animation that shows which talent gets the upgrade: a highlight jumps over the candidates and blinks on the chosen one. All input is
/// blocked meanwhile.
/// </summary>
public sealed class TalentUpgradeAnimation : Component
{
    private const int IterationCountRandom = 18, IterationCountFinish = 3;
    private const double DurationRandomActive = 0.1, DurationRandomDisable = 0.05, DurationFinishActive = 0.5, DurationFinishDisable = 0.2;

    private CancellationTokenSource? _roll;
    private InputBlock? _block;
    private TalentSlotView? _lit;

    public bool IsPlaying => _roll != null;

    /// <param name="onFinished">Not called if the window closes before the end.</param>
    public void Play(IReadOnlyList<TalentSlotView> candidates, TalentSlotView winner, Action onFinished)
    {
        (_roll, _block) = (new CancellationTokenSource(), new InputBlock());
        RollAsync(candidates, winner, onFinished, _roll.Token).Forget(this);
    }

    protected override void OnDisabled() => End();

    private async Task RollAsync(
        IReadOnlyList<TalentSlotView> candidates, TalentSlotView winner, Action onFinished, CancellationToken token)
    {
        if (candidates.Count > 1)
        {
            AudioController.Instance.PlaySoundLoop(UISounds.FortuneTellerWheel);
            for (var i = 0; i < IterationCountRandom; i++)
                await BlinkAsync(PickAnother(candidates), DurationRandomActive, DurationRandomDisable, token);
            AudioController.Instance.StopSound();
        }

        AudioController.Instance.PlaySound(UISounds.ClickTalents);
        for (var i = 0; i < IterationCountFinish; i++)
            await BlinkAsync(winner, DurationFinishActive, DurationFinishDisable, token);

        End();
        onFinished();
    }

    private TalentSlotView PickAnother(IReadOnlyList<TalentSlotView> candidates)
    {
        var index = VisualRandom.Range(0, candidates.Count);
        return candidates[candidates[index] == _lit ? (index + 1) % candidates.Count : index];
    }

    private async Task BlinkAsync(TalentSlotView slot, double on, double off, CancellationToken token)
    {
        (_lit = slot).SetHighlighted(true);
        await Frame.Delay(on, Clock.Real, token);
        slot.SetHighlighted(false);
        await Frame.Delay(off, Clock.Real, token);
    }

    private void End()
    {
        if (_roll == null || Application.IsQuitting)
            return;

        _roll.Cancel();
        _roll = null;
        _lit?.SetHighlighted(false);
        AudioController.Instance.StopSound();
        _block?.Dispose();
    }
}
