using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Actors.Patrolmen;
using Embermoor.Battle.Effects.Zones;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Battle.World.Hero;
using Embermoor.Battle.World.Shots;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Mercenaries.Field;
using Harness.Headless;
using Projectile = Embermoor.Battle.World.Shots.Projectile;

namespace Bench;

/// <summary>
/// The real game without a window: the hero moves between walls, with two pets, five bats and three patrolmen, among enemies
/// of every kind and 500 projectiles. Hits hurt, but nobody dies before <see cref="KillOne"/>.
/// The same on every run, and warm when the constructor returns.
/// </summary>
internal sealed class RealFight : IDisposable
{
    private const int Projectiles = 500, Walls = 30, Bats = 5, Patrolmen = 3, WarmUpSeconds = 30, MinHurt = 20;
    private const float Health = 1e6f, MuzzleHeight = 0.9f, HeroSpeed = 3;
    private static readonly string[] Kinds = ["ghost", "wolf", "undertaker", "bat", "hopper", "plant", "splitter", "runt"];

    private readonly Random _random = new(7);
    private readonly WeaponInfo _enemyWeapon = new();
    private readonly Projectile _heroShot, _enemyShot;
    private readonly int _count;
    private readonly float _radius;
    private int _spawned;
    private float _heroAngle;

    public RealFight(int enemies)
    {
        Log.MinimumLevel = LogLevel.Warning;
        Game = Host.StartGame();
        Host.ClearField();
        // The hero lands.
        Host.RunSeconds(3);
        // The choice of an ability would stop the game.
        Scenes.Find<LevelUpWindowOpener>()!.Destroy();
        (_heroShot, _enemyShot) = (Content.Load<Projectile>("RevolverShot")!, Content.Load<Projectile>("PinkShot")!);
        (_count, _radius) = (enemies, MathF.Sqrt(enemies));
        for (var i = 0; i < Walls; i++)
            AddWall();
        AddAllies();
        Host.Wait(Task.WhenAll(Enumerable.Range(0, enemies).Select(_ => SpawnAsync())), limit: enemies);
        for (var i = 0; i < WarmUpSeconds * Clock.Rate; i++)
            Step();
        if (Enemies.Count(enemy => enemy.Model.Health < Health) < MinHurt)
            throw new InvalidOperationException("Hardly anybody was hit: this is no fight");
    }

    public HeadlessHost Host { get; } = new();
    public GameCore Game { get; }

    private static IReadOnlyList<EnemyController> Enemies => EnemiesManager.Instance.Enemies;
    private static PlayerController Hero => EnemiesManager.Instance.Hero;

    /// <summary>One frame, with one more shot of the hero's, and of the enemies' as many as are missing.</summary>
    public void Step()
    {
        // Enemies wait until the hero comes near, so he makes his rounds.
        _heroAngle += HeroSpeed / Clock.Rate / (_radius / 2);
        Hero.Transform.Position = OnCircle(_heroAngle, _radius / 2);
        Hero.SetFullHealth();
        // The children of one that has split are at the end of the list.
        for (var i = Enemies.Count - 1; i >= 0 && Enemies[i].Model.MaxHP < Health; i--)
            Toughen(Enemies[i]);
        Fire(new Flight(_heroShot, Hero.GetProjectile(), Hero, RandomPlace()));
        for (var missing = Math.Min(Projectiles - ProjectileManager.Instance.FlyingCount, 10); missing > 0; missing--)
        {
            var enemy = RandomEnemy();
            Fire(new Flight(_enemyShot, enemy.Character.GetProjectile(_enemyWeapon), enemy, RandomPlace())
            { Targets = ShotTargets.Player });
        }

        Host.RunFrames(1);
        if (Time.Scale == 0)
            throw new InvalidOperationException("Something has paused the fight");
    }

    /// <summary>The oldest enemy falls to the hero's shot and pays; another takes its place, unless it has split.</summary>
    public void KillOne()
    {
        var victim = Enemies[0];
        victim.BaseHealthCharacteristic.SetHealth(1);
        var shot = Hero.GetProjectile();
        shot.ApplyProjectileDamage(victim.Model, new HitInfoProjectile(victim.Transform.Position, Vector3.UnitZ, shot));
        shot.ReturnToPool();
        if (victim.IsAlive)
            throw new InvalidOperationException($"{victim.AssetId} has survived");

        if (Enemies.Count < _count)
            SpawnAsync().Forget();
    }

    public void Dispose() => Host.Dispose();

    private async Task SpawnAsync() =>
        Toughen(await EnemiesManager.Instance.SpawnAsync(Kinds[_spawned++ % Kinds.Length], RandomPlace(), 1));

    private static void Toughen(EnemyController enemy)
    {
        enemy.BaseHealthCharacteristic.BaseMaxHealth = Health;
        enemy.SetFullHealth();
    }

    private static void Fire(Flight flight) =>
        ProjectileManager.Instance.FireAsync(flight, flight.Shooter.Transform.Position with { Y = MuzzleHeight }).Forget();

    /// <summary>One pet shoots and one casts a beam. The bats stay for good. They and the patrolmen keep to the hero's round.</summary>
    private void AddAllies()
    {
        foreach (var (id, place) in new[] { ("grave_cat_common", EquipmentPlace.PetLeft), ("ember_drake_common", EquipmentPlace.PetRight) })
        {
            var item = Game.InventoryManager.AddEquipment(Game.DefsManager.CommonData.Equipment[id], level: 1);
            Game.EquipmentManager.Equip(Game.InventoryManager.CreateEquipmentItemInfo(item), place);
        }

        for (var i = 1; i <= Bats; i++)
        {
            var place = OnCircle(i * MathF.Tau / Bats, _radius / 2);
            EnvironmentEffectMetaController.Instance.SpawnPet($"Clone_0{i}", Hero.Character, Hero, place, duration: 1e6f, spawnDelay: 0);
        }

        for (var i = 0; i < Patrolmen; i++)
        {
            var round = Enumerable.Range(i * 8, 24).Select(step => OnCircle(step * MathF.Tau / 24, _radius / 2)).ToList();
            var patrolman = Content.Load<PatrolmanController>("Patrolman")!.Spawn(round[0], Quaternion.Identity);
            patrolman.Inject(Game.BattleManager, damage: 3, MercenaryPatrolController.LoadFigure("watchman"));
            patrolman.SetPatrolmanBehaviour(round);
        }
    }

    private void AddWall()
    {
        var wall = new SceneObject("Wall") { Layer = LayerTable.Number("Obstacle") };
        wall.Transform.Position = RandomPlace();
        wall.Add<BoxCollider>().Size = new Vector3(2, 2, 1);
    }

    private EnemyController RandomEnemy() => Enemies[_random.Next(Enemies.Count)];

    private Vector3 RandomPlace() => OnCircle(_random.NextSingle() * MathF.Tau, MathF.Sqrt(_random.NextSingle()) * _radius);

    private static Vector3 OnCircle(float angle, float radius) => new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)) * radius;
}
