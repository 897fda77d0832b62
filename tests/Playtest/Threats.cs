using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Effects.Zones;
using Embermoor.Battle.World.Hero;
using Embermoor.Battle.World.Shots;
using Embermoor.Engine;
using Embermoor.Resources.Tables;
using Layers = Embermoor.Core.Layers;

namespace Playtest;

/// <summary>What the player sees around the hero at one moment: monsters, shots and burning ground.</summary>
internal sealed class Threats
{
    public const float ViewDistance = 12;

    private readonly List<Vector2> _monsters = [], _zones = [];
    private readonly List<(Vector2 Place, Vector2 Way)> _shots = [];

    /// <summary>The nearest monster that no tree or wall protects.</summary>
    public EnemyController? Target { get; private set; }

    public static Threats Around(PlayerController hero)
    {
        var seen = new Threats();
        var place = hero.Transform.Position;
        foreach (var enemy in EnemiesManager.Instance.Enemies)
            if (enemy.IsAlive && Vector3.Distance(enemy.Transform.Position, place) < ViewDistance)
                seen.Add(enemy, place);
        foreach (var shot in Scenes.FindAll<ProjectileController>())
            if (shot.Object.Layer != Layers.PlayerProjectileLayer && shot.Object.Layer != Layers.CollisionWithEnemy)
                seen._shots.Add((Flat(shot.Transform.Position), Flat(shot.Transform.Forward)));
        foreach (var zone in Scenes.FindAll<EEController>())
            if (zone.Object.Layer != Layers.CollisionWithEnemy)
                seen._zones.Add(Flat(zone.Transform.Position));
        foreach (var item in Scenes.FindAll<BattleAssetItem>())
            if (item.Id == "LandingMark")
                seen._zones.Add(Flat(item.Transform.Position));
        return seen;
    }

    /// <summary>How bad it would be to stand there.</summary>
    public float DangerAt(Vector2 place)
    {
        var danger = 0f;
        foreach (var monster in _monsters)
            danger += Fear((monster - place).Length(), 3.2f) * 3;
        foreach (var (from, way) in _shots)
            danger += Fear(FromLine(place - from, way), 1.1f) * 4;
        foreach (var zone in _zones)
            danger += Fear((zone - place).Length(), 2) * 4;
        return danger;
    }

    private void Add(EnemyController enemy, Vector3 hero)
    {
        _monsters.Add(Flat(enemy.Transform.Position));
        var way = enemy.Transform.Position - hero;
        if ((Target == null || way.Length() < Vector3.Distance(Target.Transform.Position, hero)) &&
            !Physics.Ray(hero with { Y = 0.8f }, Rotations.SafeNormalize(way with { Y = 0 }), way.Length(), out _, LayerMask.Of("Obstacle", "Frame")))
            Target = enemy;
    }

    private static float Fear(float distance, float reach) => Math.Max(0, 1 - distance / reach) * 3;

    private static float FromLine(Vector2 from, Vector2 line)
    {
        var along = Vector2.Dot(from, line);
        return along is < 0 or > 7 ? 9 : (from - line * along).Length();
    }

    private static Vector2 Flat(Vector3 v) => new(v.X, v.Z);
}
