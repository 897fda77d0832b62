using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Core;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Status;

/// <summary>A zone that knows which enemies are in it.</summary>
public sealed class ScanEnemies : Component, IZoneListener, IFixedUpdate
{
    private static readonly Collider[] Found = new Collider[64];

    /// <summary>
    /// The enemies in the zone, each with the <c>Model</c> that it had on entering. A pooled enemy gets a new one for each life, so that a
    /// dead enemy isn't mistaken for the next.
    /// </summary>
    private readonly Dictionary<EnemyController, ICharacter> _lives = [];

    /// <summary>The enemies in the zone, in the order of entering.</summary>
    public List<EnemyController> Enemies { get; } = [];

    /// <summary>Raised for each enemy that enters, also for one that has been in the zone before.</summary>
    public event Action<EnemyController>? EnteredZone;

    public static ScanEnemies Create(Vector3 position, float radius, SceneObject? parent = null)
    {
        var zone = new SceneObject("ScanEnemy", parent) { Layer = Layers.CollisionWithEnemy };
        zone.Transform.Position = position;
        zone.Add(new SphereCollider { Zone = true, Radius = radius });
        return zone.Add<ScanEnemies>();
    }

    public bool IsEnemyInsideZone(EnemyController enemy) =>
        enemy is { IsAlive: true, IsIgnoring: false } && _lives.TryGetValue(enemy, out var life) && life == enemy.Model;

    public void OnZoneEnter(Collider other)
    {
        if (FindEnemy(other) is not { } enemy)
            return;

        if (!_lives.ContainsKey(enemy))
            Enemies.Add(enemy);
        _lives[enemy] = enemy.Model;
        EnteredZone?.Invoke(enemy);
    }

    public void OnZoneExit(Collider other)
    {
        if (FindEnemy(other) is { } enemy)
            Remove(enemy);
    }

    /// <summary>A collider that is switched off reports no exit: those who died or vanished are dropped here.</summary>
    public void FixedUpdate()
    {
        for (var i = Enemies.Count - 1; i >= 0; i--)
        {
            if (!IsEnemyInsideZone(Enemies[i]))
                Remove(Enemies[i]);
        }
    }

    /// <summary>Finds the living enemies within a radius.</summary>
    /// <param name="most">How many colliders are checked at most, in no particular order.</param>
    public static List<EnemyController> FindAround(Vector3 centre, float radius, EnemyController? except, int most = 64)
    {
        var enemies = new List<EnemyController>();
        foreach (var collider in Found.AsSpan(0, Physics.Overlap(centre, radius, Found.AsSpan(0, most), Layers.EnemyMask)))
        {
            if (FindEnemy(collider) is { IsAlive: true } enemy && enemy != except && !enemies.Contains(enemy))
                enemies.Add(enemy);
        }

        // Otherwise the static array would keep enemies in memory after their scene was unloaded.
        Array.Clear(Found);
        return enemies;
    }

    private void Remove(EnemyController enemy)
    {
        if (_lives.Remove(enemy))
            Enemies.Remove(enemy);
    }

    private static EnemyController? FindEnemy(Collider collider) =>
        Layers.EnemyMask.Contains(collider.Layer) ? collider.Body?.Get<EnemyController>() : null;
}
