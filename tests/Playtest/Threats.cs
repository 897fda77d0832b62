using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Effects.Zones;
using Embermoor.Battle.World.Hero;
using Embermoor.Battle.World.Shots;
using Embermoor.Battle.World.Shots.Attacks;
using Embermoor.Engine;
using Embermoor.Modes.Gates;
using Embermoor.Resources.Tables;
using Layers = Embermoor.Core.Layers;

namespace Playtest;

/// <summary>A snapshot of what is around the hero: enemies, projectiles, warnings and damage zones.</summary>
internal sealed class Threats
{
    public const float ViewDistance = 12;
    private const float ZoneReach = 2, HeavyZoneReach = 3.5f;

    private readonly List<Vector2> _monsters = [], _portals = [];
    private readonly List<(Vector2 Place, float Reach)> _zones = [];
    private readonly List<(Vector2 Place, Vector2 Way)> _shots = [], _lines = [];

    /// <summary>The nearest enemy in line of sight.</summary>
    public EnemyController? Target { get; private set; }

    public static Threats Around(PlayerController hero)
    {
        var seen = new Threats();
        var position = hero.Transform.Position;
        foreach (var enemy in EnemiesManager.Instance.Enemies)
        {
            if (enemy.IsAlive && Vector3.Distance(enemy.Transform.Position, position) < ViewDistance)
                seen.Add(enemy, position);
        }

        foreach (var shot in Live.All<ProjectileController>())
        {
            if (shot.Object.Layer != Layers.PlayerProjectileLayer && shot.Object.Layer != Layers.CollisionWithEnemy)
                seen._shots.Add((Flat(shot.Transform.Position), Flat(shot.Transform.Forward)));
        }

        foreach (var zone in Live.All<EEController>())
        {
            if (zone.Object.Layer != Layers.CollisionWithEnemy)
                seen._zones.Add((Flat(zone.Transform.Position), ZoneReach));
        }

        foreach (var item in Live.All<BattleAssetItem>())
        {
            if (item.Id is "LandingMark" or "HeavyLandingMark")
                seen._zones.Add((Flat(item.Transform.Position), item.Id == "LandingMark" ? ZoneReach : HeavyZoneReach));
        }

        foreach (var line in Live.All<AimingLineController>())
        {
            if (line.Object.GetInChildren<WorldLine>()?.Points is [var from, var to, ..] && from != to)
                seen._lines.Add((Flat(from), Vector2.Normalize(Flat(to - from))));
        }
        // A dodge shouldn't end in another chapter.
        foreach (var portal in Live.All<ChapterTeleport>())
            seen._portals.Add(Flat(portal.Transform.Position));
        return seen;
    }

    /// <summary>How dangerous it would be to stand there.</summary>
    public float DangerAt(Vector2 position)
    {
        var danger = 0f;
        foreach (var monster in _monsters)
            danger += Falloff((monster - position).Length(), 3.2f) * 3;
        foreach (var (from, direction) in _shots)
            danger += Falloff(DistanceToPath(position - from, direction), 1.1f) * 4;
        foreach (var (from, direction) in _lines)
            danger += Falloff(DistanceToPath(position - from, direction), 2) * 4;
        foreach (var portal in _portals)
            danger += Falloff((portal - position).Length(), 4) * 8;
        foreach (var (zone, reach) in _zones)
            danger += Falloff((zone - position).Length(), reach) * 4;
        return danger;
    }

    private void Add(EnemyController enemy, Vector3 hero)
    {
        _monsters.Add(Flat(enemy.Transform.Position));
        var offset = enemy.Transform.Position - hero;
        if ((Target == null || offset.Length() < Vector3.Distance(Target.Transform.Position, hero)) &&
            !Physics.Ray(hero with { Y = 0.8f }, Rotations.SafeNormalize(offset with { Y = 0 }), offset.Length(), out _,
                LayerMask.Of("Obstacle", "Frame")))
        {
            Target = enemy;
        }
    }

    private static float Falloff(float distance, float reach) => Math.Max(0, 1 - distance / reach) * 3;

    private static float DistanceToPath(Vector2 from, Vector2 line)
    {
        var along = Vector2.Dot(from, line);
        return along is < 0 or > 9 ? 9 : (from - line * along).Length();
    }

    private static Vector2 Flat(Vector3 v) => new(v.X, v.Z);
}
