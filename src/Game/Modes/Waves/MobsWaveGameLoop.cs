using System.Numerics;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Stage;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Modes.Waves.Views;

namespace Embermoor.Modes.Waves;

public readonly record struct MobsWaveGameLoopDelay(
    TimeSpan DelayOnStartGame, TimeSpan DelayBetweenGroupWaves, TimeSpan DelayBetweenWavesAfterCheckpoint);

/// <summary>
/// One fight against waves: plays the waves that are left, one after the other. However the fight ends, <see cref="StopGameLoop"/> is
/// called.
/// </summary>
/// <param name="sceneLife">Cancelled when the scene is unloaded. Nothing has to be cleaned up then.</param>
public sealed class MobsWaveGameLoop(
    SpawnerMobsWaveArena spawner, EventManager events, MobsWavesManager manager, MobsWaveGameLoopDelay delays, CancellationToken sceneLife)
{
    private const double SecondsBeforeResult = 1, SecondsAfterDefeat = 1;

    private readonly CancellationTokenSource _playing = CancellationTokenSource.CreateLinkedTokenSource(sceneLife);
    private Vector3? _playerLastPosition;
    private MobsWaveData? _wave;

    /// <summary>The number of the current wave in this fight, starting at 1 even if the player has completed other waves before.</summary>
    private int _currentWaveIndex = 1;
    private bool _isStopped;

    public ArenaMobsWaveController? Arena { get; private set; }

    private static MobsWaveWindow Window => MobsWaveWindow.Instance;
    private int PlaceInGroup => (_currentWaveIndex - 1) % MobsWaveData.GroupSize + 1;
    private bool IsCheckpoint => PlaceInGroup == MobsWaveData.GroupSize;

    public void StartGameLoop()
    {
        events.PushEvent<MobsWaveBattleStartedEvent>();
        RunAsync(_playing.Token).Forget();
    }

    public void StopGameLoop(bool movePlayerBack)
    {
        if (_isStopped)
            return;

        _isStopped = true;
        _playing.Cancel();
        _playing.Dispose();
        Window.Clear();
        Arena?.Remove();
        Arena = null;
        if (movePlayerBack && _playerLastPosition is { } position)
            MovePlayer(position);

        events.PushEvent<MobsWaveBattleFinishedEvent>();
    }

    /// <summary>Ends the fight after the hero's death. He isn't moved back, since he gets up at home as after any death.</summary>
    public async Task BreakGameLoopOnPlayerDeath()
    {
        if (_playing.IsCancellationRequested)
            return;

        _playing.Cancel();
        manager.SetLoseTry();
        Arena?.ReleaseBossBar();
        await Frame.Delay(SecondsBeforeResult, Clock.Real, sceneLife);
        events.PushEvent(new FailWaveEvent(
            _wave?.Level ?? 0, _wave?.WaveNumber ?? 0, Window.GetWaveProgress(), manager.GetPlayerPercent(_currentWaveIndex)));
        await Frame.Delay(SecondsAfterDefeat, Clock.Game, sceneLife);
        StopGameLoop(movePlayerBack: false);
    }

    private async Task RunAsync(CancellationToken token)
    {
        try
        {
            await PlayAsync(token);
        }
        catch (OperationCanceledException) when (token.IsCancellationRequested)
        {
            // Cancelled by a method that ends the run itself.
        }
        catch
        {
            ShowFailure();
            throw;
        }
        finally
        {
            if (!token.IsCancellationRequested)
                StopGameLoop(movePlayerBack: true);
        }
    }

    private async Task PlayAsync(CancellationToken token)
    {
        manager.ResetCollectedReward();
        await EnterArenaAsync(token);
        foreach (var wave in manager.WavesLeft)
        {
            _wave = wave;
            var fetching = ArenaMobsWaveController.TryFetchMobsAsync(wave);
            await CountDownAsync(token);
            await Frame.Until(() => fetching.IsCompleted, token);
            if (!await fetching)
            {
                ShowFailure();
                return;
            }

            await FightAsync(wave, token);
        }
    }

    private async Task EnterArenaAsync(CancellationToken token)
    {
        // Game time stands still while the arena is built, or the hero could walk off before he is moved.
        using var hold = Time.Hold("An arena is built");
        Arena = await spawner.SpawnArena(manager.WavesData, token);
        _playerLastPosition = BattleController.Instance.PlayerController.Transform.Position;
        MovePlayer(Arena.PlayerSpawnPosition);
    }

    private Task CountDownAsync(CancellationToken token)
    {
        if (PlaceInGroup > 1)
        {
            Window.CongratsAndAnnounceNextWave(PlaceInGroup, IsCheckpoint, token);
            return Window.StartTimer(delays.DelayBetweenGroupWaves, token);
        }

        Window.AnnounceWave(PlaceInGroup, IsCheckpoint, token);
        return Window.StartTimer(_currentWaveIndex == 1 ? delays.DelayOnStartGame : delays.DelayBetweenWavesAfterCheckpoint, token);
    }

    private async Task FightAsync(MobsWaveData wave, CancellationToken token)
    {
        var isCheckpoint = IsCheckpoint;
        events.PushEvent(new StartWaveEvent(_currentWaveIndex, isCheckpoint));
        await Arena!.StartWaveAsync(wave, isCheckpoint, token);
        manager.AddReward(wave.Reward);
        if (isCheckpoint)
        {
            manager.CompleteCheckpoint(wave.Level);
            await Frame.Delay(SecondsBeforeResult, Clock.Game, token);
        }

        events.PushEvent(new CompleteWaveEvent(wave == manager.WavesData[^1], isCheckpoint, manager.GetPlayerPercent(_currentWaveIndex)));
        _currentWaveIndex++;
        if (isCheckpoint)
            await Frame.UntilPhysics(() => !Window.IsWaitingPlayer, token);

        token.ThrowIfCancellationRequested();
    }

    private void ShowFailure() => events.PushEvent(new TextPopupEvent(LocalizationKeys.Waves.FailedTitle, LocalizationKeys.Waves.Failed));

    private static void MovePlayer(Vector3 position) => Scenes.Find<PlayerSpawner>()!.MovePlayer(position);
}
