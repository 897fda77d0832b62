using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.World.Cameras;
using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Stage;

/// <summary>Puts the hero on the field: out of the sky at the beginning of a run, later where he stands up again.</summary>
public sealed class PlayerSpawner : Component
{
    [Content(Required = true)] private Camera _mainCamera = null!;
    [Content(Required = true)] private CameraMovingController _cameraMovingController = null!;
    [Content(Required = true)] private Particles _dropFx = null!;

    /// <summary>Duration of the hero's fall in seconds.</summary>
    [Content] private float _totalTime = 1.5f;

    /// <summary>Seconds in which the camera moves back to its full view.</summary>
    [Content] private float _cameraTime = 0.75f;
    [Content] private float _cameraSizePercents = 0.7f;

    /// <summary>Position from which the hero falls, relative to the start point.</summary>
    [Content] private Vector3 _offset = new(0, 10, 0);

    private PlayerController _playerController = null!;

    public void Initialize(PlayerController player) => _playerController = player;

    public void SpawnPlayer(bool isFirstStart)
    {
        if (!isFirstStart)
        {
            MovePlayer(PointOf<PlayerRespawnPoint>());
            return;
        }

        Drop(PointOf<PlayerStartPoint>());
        _cameraMovingController.SetTarget(_playerController.Transform);
    }

    /// <summary>Puts the hero and his pets somewhere else, and the camera with them.</summary>
    public void MovePlayer(Vector3 position)
    {
        _playerController.Set(position);
        _cameraMovingController.SetTarget(_playerController.Transform);
        if (EnemiesManager.IsInitialized)
            EnemiesManager.Instance.LoseHero();
    }

    public void OnStageLoaded() => _playerController.OnStageLoaded();
    public List<string> GetPoolItems() => _playerController.GetPoolItems();

    private void Drop(Vector3 end)
    {
        var start = end + _offset;
        _playerController.Set(start with { Z = start.Z * PositionConverter.Scale });
        SetSteerable(false);
        _playerController.Transform.MoveTo(end, _totalTime).Ease(Ease.QuadIn).OnEnd(PlaySpawnEffect);
        _playerController.AnimationController.SetSpawn();
        // With the fall, which waits for the end of a loading screen.
        After(0, () => _playerController.AudioController?.PlaySpawnSound());

        var size = _mainCamera.Size;
        _mainCamera.SizeTo(size, _cameraTime).From(size * _cameraSizePercents);
        _mainCamera.Size = size * _cameraSizePercents;
    }

    private void PlaySpawnEffect()
    {
        _dropFx.Transform.SetPositionAndRotation(_playerController.Transform.Position, Quaternion.Identity);
        _dropFx.Play();
        SetSteerable(true);
    }

    private void SetSteerable(bool state)
    {
        GameCore.Instance.EventManager.PushEvent(new JoystickEventData(state));
        _playerController.SetSteerable(state);
        _playerController.SetActiveHud(state);
    }

    private static Vector3 PointOf<T>() where T : Component
    {
        if (Scenes.Find<T>() is { } point)
            return point.Transform.Position;

        Debug.LogWarning($"The chapter has no {typeof(T).Name}: the middle of home will do");
        return Vector3.Zero;
    }
}
