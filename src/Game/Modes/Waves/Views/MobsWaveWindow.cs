using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Services.Sounds;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Modes.Waves.Views;

/// <summary>What the player sees of a fight against waves: announcements, a countdown, the progress, and the results.</summary>
public sealed partial class MobsWaveWindow : SceneSingleton<MobsWaveWindow>
{
    private const double AnimationDuration = 0.25, SuccessTitleShowingTime = 2, WaveAnnouncementTime = 2;

    [Content(Required = true)] private AnimationTimer _timer = null!;
    [Content(Required = true)] private SceneObject _waveAnnouncement = null!;
    [Content(Required = true)] private LocalizationText _waveAnnouncementText = null!;
    [Content(Required = true)] private SceneObject _bossWaveAnnouncement = null!;
    [Content(Required = true)] private LocalizationText _bossWaveAnnouncementText = null!;
    [Content(Required = true)] private SceneObject _successWaveTitle = null!;
    [Content(Required = true)] private SceneObject _progress = null!;
    [Content(Required = true)] private ProgressBarView _progressBar = null!;
    [Content(Required = true)] private LocalizationText _progressText = null!;

    private int _totalEnemiesCount, _killedEnemiesCount;

    public void AnnounceWave(int waveIndex, bool bossWave, CancellationToken token) =>
        AnnounceAsync(waveIndex, bossWave, token).Forget(this);

    public void CongratsAndAnnounceNextWave(int waveIndex, bool bossWave, CancellationToken token) =>
        CongratulateAsync(waveIndex, bossWave, token).Forget(this);

    public async Task StartTimer(TimeSpan duration, CancellationToken token)
    {
        using var cancellation = CancellationTokenSource.CreateLinkedTokenSource(token);
        await _timer.AsyncSet(duration, cancellation);
        StopTimer();
    }

    public void StopTimer() => _timer.ClearTimer();
    public float GetWaveProgress() => _totalEnemiesCount < 1 ? 0 : _killedEnemiesCount / (float)_totalEnemiesCount;
    public void AddTotalEnemiesCount() => SetCounts(_killedEnemiesCount, _totalEnemiesCount + 1);
    public void AddKilledEnemiesCount() => SetCounts(_killedEnemiesCount + 1, _totalEnemiesCount);

    /// <summary>Hides all elements of the fight and resets the enemy counts.</summary>
    public void Clear()
    {
        StopTimer();
        SetCounts(0, 0);
        _waveAnnouncement.Active = _bossWaveAnnouncement.Active = _successWaveTitle.Active = _progress.Active = false;
    }

    protected override void Subscribe()
    {
        var events = GameCore.Instance.EventManager;
        events.SubscribeTo<StartWaveEvent>(StartWave);
        events.SubscribeTo<CompleteWaveEvent>(CompleteWave);
        events.SubscribeTo<FailWaveEvent>(FailWave);
    }

    private void StartWave(StartWaveEvent e)
    {
        SetCounts(0, 0);
        AudioController.Instance.PlaySound(UISounds.ClickDrum);

        // In a boss wave the boss's health bar is shown instead.
        if (e.BossWave)
            return;

        _progressText.SetLocalizationArgs(e.WaveIndex % MobsWaveData.GroupSize, MobsWaveData.GroupSize);
        PlayShowAnimation(_progress);
    }

    private void CompleteWave(CompleteWaveEvent e)
    {
        PlayHideAnimation(_progress);
        if (e.CheckpointWave)
            ShowCheckpoint(e);
    }

    private void FailWave(FailWaveEvent e)
    {
        Clear();
        AudioController.Instance.PlaySound(UISounds.Defeat);
        ShowDefeat(e);
    }

    private void SetCounts(int killed, int total)
    {
        (_killedEnemiesCount, _totalEnemiesCount) = (killed, total);
        _progressBar.Set(killed, Math.Max(total, 1));
    }

    private async Task CongratulateAsync(int waveIndex, bool bossWave, CancellationToken token)
    {
        await Frame.Delay(AnimationDuration, Clock.Game, token);
        AudioController.Instance.PlaySound(UISounds.PrizeShow);
        await ShowForAsync(_successWaveTitle, SuccessTitleShowingTime, token);
        await AnnounceAsync(waveIndex, bossWave, token);
    }

    private Task AnnounceAsync(int waveIndex, bool bossWave, CancellationToken token)
    {
        (bossWave ? _bossWaveAnnouncementText : _waveAnnouncementText).SetLocalizationArgs(waveIndex);
        return ShowForAsync(bossWave ? _bossWaveAnnouncement : _waveAnnouncement, WaveAnnouncementTime, token);
    }

    private static async Task ShowForAsync(SceneObject sign, double seconds, CancellationToken token)
    {
        PlayShowAnimation(sign);
        await Frame.Delay(seconds, Clock.Game, token);
        PlayHideAnimation(sign);
        await Frame.Delay(AnimationDuration, Clock.Game, token);
    }

    private static void PlayShowAnimation(SceneObject sign)
    {
        Tweens.StopAll(sign.Transform);
        (sign.Active, sign.Transform.LocalScale) = (true, default);
        sign.Transform.ScaleTo(Vector3.One, AnimationDuration).Ease(Ease.QuadIn);
    }

    private static void PlayHideAnimation(SceneObject sign)
    {
        Tweens.StopAll(sign.Transform);
        if (sign.Active)
            sign.Transform.ScaleTo(Vector3.Zero, AnimationDuration).Ease(Ease.QuadIn).OnEnd(() => sign.Active = false);
    }
}
