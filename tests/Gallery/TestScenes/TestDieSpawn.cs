using System.Numerics;
using Embermoor.Engine;

namespace Gallery.TestScenes;

/// <summary>Spawns mobs, keeps their loot hanging in the air, and sends it to the player when the last one has died.</summary>
public sealed class TestDieSpawn : Component, ILateUpdate
{
    [Content(Required = true)] private SceneObject _player = null!;
    [Content(Required = true)] private Template _mob = null!;
    [Content] private List<SceneObject> _spawnPoints = [];

    private readonly List<Particles> _loot = [];
    private readonly List<SceneObject> _mobs = [];
    private bool _isCollecting;

    public static void PausePlayPS(Particles loot) => loot.Pause();

    public void SpawnMob()
    {
        foreach (var (index, point) in _spawnPoints.Index())
        {
            var mob = _mob.Spawn(point);
            mob.Name = $"mob{index}";
            mob.Get<MobAnimateStateManager>()!.Spawner = this;
            _mobs.Add(mob);
        }
    }

    public void OnMobDied(SceneObject mob, Particles loot)
    {
        _mobs.Remove(mob);
        _loot.Add(loot);
        loot.Play();
        loot.After(loot.Life.Max / 4, () =>
        {
            // The last mob's loot is already on its way.
            if (!_isCollecting)
                PausePlayPS(loot);
        });
    }

    public void LateUpdate()
    {
        if (_isCollecting || _loot.Count == 0 || _mobs.Count > 0)
            return;

        _isCollecting = true;
        _loot.ForEach(Collect);
        After(2, () =>
        {
            _loot.Clear();
            _isCollecting = false;
        });
    }

    private void Collect(Particles loot)
    {
        loot.Target = _player.Transform;
        loot.Object.SetParent(_player);
        loot.Transform.LocalPosition = Vector3.Zero;
        loot.Object.Add<DestroyPS>().IsEndDie = true;
        loot.Play();
    }
}
