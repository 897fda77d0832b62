using System.Numerics;
using Embermoor.Engine;

namespace Gallery.TestScenes;

/// <summary>Plays the loot scene: has mobs spawned, walks through them, waits for the loot, and returns through new ones.</summary>
public sealed class TestSceneWalker : Component, IUpdate
{
    private const float Speed = 5, SecondsPerRound = 7;

    [Content(Required = true)] private TestDieSpawn _spawner = null!;

    private Vector3 _goal;

    public void Update()
    {
        var way = _goal - Transform.Position;
        var isWalking = way.Length() > 0.1f;
        Get<Body>()!.Velocity = isWalking ? Vector3.Normalize(way) * Speed : Vector3.Zero;
        GetInChildren<Animator>()!.Set("move_speed", isWalking);
    }

    protected override void OnStarted()
    {
        StartRound();
        Every(SecondsPerRound, StartRound);
    }

    private void StartRound()
    {
        _spawner.SpawnMob();
        _goal = Transform.Position with { X = -Transform.Position.X };
        Get<Body>()!.Yaw = _goal.X > 0 ? 90 : 270;
    }
}
