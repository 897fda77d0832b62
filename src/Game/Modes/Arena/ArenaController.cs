using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Hero;
using Embermoor.Battle.World.Shots;
using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Modes.Arena;

/// <summary>Runs a duel on its ground, which comes with the hub and lies far from it. Nothing of an undecided duel is saved.</summary>
public sealed class ArenaController : SceneSingleton<ArenaController>
{
    /// <summary>A hero farther away than this has left by himself.</summary>
    private const float Reach = 40;

    /// <summary>Active only for a duel, since its light and its ground are drawn in place of the chapter's.</summary>
    [Content(Required = true)] private SceneObject _place = null!;
    [Content(Required = true)] private Transform _fakePlayersSpawnPoint = null!;
    [Content(Required = true)] private Transform _playerArenaSpawnPoint = null!;

    /// <summary>Shorter than the hero's fall, so that he never gets up at home under this light.</summary>
    [Content] private float _finishBattleDelaySec = 1.8f;
    [Content] private Vector2 _fakePlayerWakeUpSec = new(0.7f, 1.3f);

    private Vector3 _playerLastPosition;
    private PlayerController? _duellist;
    private IDisposable? _wakeUp;

    /// <summary>From the start of a duel until the hero is back.</summary>
    public bool IsBusy { get; private set; }

    /// <summary>Null unless a duel is undecided.</summary>
    public FakePlayerController? Rival { get; private set; }

    private static PlayerController Hero => BattleController.Instance.PlayerController;
    private static FakeMultiplayerManager Manager => GameCore.Instance.FakeMultiplayerManager;
    private static EventManager Events => GameCore.Instance.EventManager;

    /// <summary>Does nothing while this or another mode runs.</summary>
    public void StartBattle()
    {
        if (!IsBusy && GameCore.Instance.BattleModeManager.IsFree)
            StartBattleAsync().Forget(this);
    }

    /// <summary>The hero outlives the chapter, and his next death would count as this duel's end.</summary>
    protected override void Unsubscribe() => _duellist?.Died -= PlayerLost;

    private async Task StartBattleAsync()
    {
        // Or the hero could walk off before he is carried in.
        using var hold = Time.Hold("A rival is spawned");
        (IsBusy, _playerLastPosition) = (true, Hero.Transform.Position);
        try
        {
            Rival = await SpawnFakePlayerAsync(Manager.GetRandomFakePlayerData());
        }
        finally
        {
            IsBusy = Rival != null;
        }

        _place.Active = true;
        Hero.SetFullHealth();
        MovePlayerAndPetsToPosition(_playerArenaSpawnPoint.Position);
        Hero.Transform.Rotation = _playerArenaSpawnPoint.Rotation;
        (_duellist = Hero).Died += PlayerLost;
        Rival.Died += PlayerWin;
        Events.PushEvent<StartArenaBattle>();
        _wakeUp = After(VisualRandom.Range(_fakePlayerWakeUpSec.X, _fakePlayerWakeUpSec.Y), Rival.WakeUp);
    }

    private async Task<FakePlayerController> SpawnFakePlayerAsync(FakePlayerData data)
    {
        var enemy = await EnemiesManager.Instance.SpawnAsync(data.AssetName, _fakePlayersSpawnPoint.Position, 1);
        if (enemy is not FakePlayerController rival)
        {
            enemy.DisableAndReturnToPool();
            throw new InvalidOperationException($"Missing FakePlayerController: {data.AssetName}");
        }

        rival.Transform.Rotation = _fakePlayersSpawnPoint.Rotation;
        rival.Initialize(data);
        return rival;
    }

    private void PlayerWin() => Finish(hasPlayerWon: true);
    private void PlayerLost() => Finish(hasPlayerWon: false);

    private void Finish(bool hasPlayerWon)
    {
        var rival = Rival!;
        Rival = null;
        _wakeUp?.Dispose();
        Hero.Died -= PlayerLost;
        rival.Died -= PlayerWin;
        GameCore.Instance.StateProvider.SaveTogether(() =>
        {
            Manager.UpdateCharacteristics();
            Events.PushEvent(new FinishArenaBattle(hasPlayerWon));
            Events.PushEvent(new ArenaFightEndedEvent(hasPlayerWon, rival.AssetId));
            if (hasPlayerWon)
                Manager.PlayerWin();
            else
                Manager.PlayerLost();
        });
        After(_finishBattleDelaySec, () => Leave(rival));
    }

    private void Leave(FakePlayerController rival)
    {
        (IsBusy, _place.Active) = (false, false);
        ProjectileManager.Instance.DespawnShotsOf(rival);
        rival.DisableAndReturnToPool();
        if (Vector3.Distance(Hero.Transform.Position, Transform.Position) > Reach)
            return;

        // A winner, too, may have fallen to a shot that was still in the air.
        if (!Hero.BaseHealthCharacteristic.IsAlive)
        {
            BattleController.Instance.RespawnPlayer();
            return;
        }

        Hero.SetFullHealth();
        MovePlayerAndPetsToPosition(_playerLastPosition);
    }

    private static void MovePlayerAndPetsToPosition(Vector3 position) => Scenes.Find<PlayerSpawner>()!.MovePlayer(position);
}
