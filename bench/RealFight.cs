using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Battle.World.Hero;
using Embermoor.Battle.World.Shots;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Game.Tests;
using Projectile = Embermoor.Battle.World.Shots.Projectile;

namespace Bench;

/// <summary>
/// The real game without a window: the hero stands between walls, among enemies of every kind and 500 projectiles. Everybody is
/// hurt, but nobody dies before <see cref="KillOne"/>. The same on every run, and warm when the constructor returns.
/// </summary>
internal sealed class RealFight : IDisposable
{
    private const int Projectiles = 500, Walls = 30;
    private const float Health = 1e6f, MuzzleHeight = 0.9f;
    private static readonly string[] Kinds = ["ghost", "wolf", "undertaker", "bat", "hopper", "plant", "splitter", "runt"];

    private readonly Random _random = new(7);
    private readonly WeaponInfo _enemyWeapon = new();
    private readonly Projectile _heroShot, _enemyShot;
    private readonly int _count;
    private readonly float _radius;
    private int _spawned;

    public RealFight(int enemies, int warmUpSeconds = 30)
    {
        Log.MinimumLevel = LogLevel.Warning;
        Game = Host.StartGame();
        Host.ClearField();
        // The choice of an ability would stop the game.
        Scenes.Find<LevelUpWindowOpener>()!.Destroy();
        (_heroShot, _enemyShot) = (Content.Load<Projectile>("RevolverShot")!, Content.Load<Projectile>("PinkShot")!);
        (_count, _radius) = (enemies, MathF.Sqrt(enemies));
        for (var i = 0; i < Walls; i++)
            AddWall();
        Host.Wait(Task.WhenAll(Enumerable.Range(0, enemies).Select(_ => SpawnAsync())), limit: enemies);
        for (var i = 0; i < warmUpSeconds * Clock.Rate; i++)
            Step();
    }

    public HeadlessHost Host { get; } = new();
    public GameCore Game { get; }

    private static IReadOnlyList<EnemyController> Enemies => EnemiesManager.Instance.Enemies;
    private static PlayerController Hero => EnemiesManager.Instance.Hero;

    /// <summary>One frame, with one more shot of the hero's, and of the enemies' as many as are missing.</summary>
    public void Step()
    {
        Hero.SetFullHealth();
        // Newcomers are at the end of the list.
        for (var i = Enemies.Count - 1; i >= 0 && Enemies[i].Model.MaxHP < Health; i--)
            Toughen(Enemies[i]);
        Fire(new Flight(_heroShot, Hero.GetProjectile(), Hero, RandomPlace()));
        for (var missing = Math.Min(Projectiles - ProjectileManager.Instance.FlyingCount, 10); missing > 0; missing--)
        {
            var enemy = RandomEnemy();
            Fire(new Flight(_enemyShot, enemy.Character.GetProjectile(_enemyWeapon), enemy, RandomPlace()) { Targets = ShotTargets.Player });
        }
        Host.RunFrames(1);
        if (Time.Scale == 0)
            throw new InvalidOperationException("Something has paused the fight");
    }

    /// <summary>One enemy falls to the hero's shot and pays; another takes its place, unless it has split.</summary>
    public void KillOne()
    {
        var victim = RandomEnemy();
        victim.BaseHealthCharacteristic.SetHealth(1);
        var shot = Hero.GetProjectile();
        shot.ApplyProjectileDamage(victim.Model, new HitInfoProjectile(victim.Transform.Position, Vector3.UnitZ, shot));
        shot.ReturnToPool();
        if (Enemies.Count < _count)
            SpawnAsync().Forget();
    }

    public void Dispose() => Host.Dispose();

    private Task SpawnAsync() => EnemiesManager.Instance.SpawnAsync(Kinds[_spawned++ % Kinds.Length], RandomPlace(), 1);

    private static void Toughen(EnemyController enemy)
    {
        enemy.BaseHealthCharacteristic.BaseMaxHealth = Health;
        enemy.SetFullHealth();
    }

    private static void Fire(Flight flight) =>
        ProjectileManager.Instance.FireAsync(flight, flight.Shooter.Transform.Position with { Y = MuzzleHeight }).Forget();

    private void AddWall()
    {
        var wall = new SceneObject("Wall") { Layer = LayerTable.Number("Obstacle") };
        wall.Transform.Position = RandomPlace();
        wall.Add<BoxCollider>().Size = new Vector3(2, 2, 1);
    }

    private EnemyController RandomEnemy() => Enemies[_random.Next(Enemies.Count)];

    /// <summary>In a ring around the hero.</summary>
    private Vector3 RandomPlace()
    {
        var (sin, cos) = MathF.SinCos(_random.NextSingle() * MathF.Tau);
        return Hero.Transform.Position + new Vector3(sin, 0, cos) * (3 + MathF.Sqrt(_random.NextSingle()) * _radius);
    }
}
