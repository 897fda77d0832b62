using System.Numerics;
using Embermoor.Battle.Effects.Zones;
using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Battle.World.Shots;
using Embermoor.Engine;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Spawning;
using Embermoor.Resources.Tables;
using Projectile = Embermoor.Battle.World.Shots.Projectile;

namespace Game.Tests.Battle.Shots;

/// <summary>A level field on which a hero and enemies stand where they are put, and shoot with what the game has.</summary>
public sealed class ShootingRange : IDisposable
{
    public const float MuzzleHeight = 0.9f;

    private readonly ProjectileEmitter _muzzle;

    public ShootingRange()
    {
        Hero = Place(Fight.ViewOf(Fight.Hero), default, "Player");
        _muzzle = new SceneObject("Muzzle", Hero.Object).Add<ProjectileEmitter>();
        var resources = Content.Load<BattleCommonResources>("BattleCommonResources")!;
        ProjectileManager.Instance.Initialize(
            new IdentifiableComponentPoolTable<ProjectileController>(new ProjectileSpawnFactory(resources), "Projectiles", default),
            activeEffects: Fight.Get<ActiveEffectsManager>());
        EnvironmentEffectMetaController.Instance.Initialize(
            new IdentifiableComponentPoolTable<BattleAssetItem>(new BattleAssetItemsSpawnFactory(resources), "Effects", default), Hero);
    }

    public Fight Fight { get; } = new();
    public Fighter Hero { get; }
    public int Flying => ProjectileManager.Instance.FlyingCount;

    public Fighter AddEnemy(float x, float z) => Place(Fight.ViewOf(Fight.AddEnemy(health: 1e6f)), new Vector3(x, 0, z), "Enemy");

    public void AddWall(float x, float z, float width, float depth, float turn = 0)
    {
        var wall = new SceneObject("Wall") { Layer = LayerTable.Parse("Obstacle") };
        wall.Transform.SetPositionAndRotation(new Vector3(x, 0, z), Rotations.Yaw(turn));
        wall.Add(new BoxCollider { Size = new Vector3(width, 3, depth) });
    }

    /// <summary>The hero shoots along z, from 0.7 before him.</summary>
    public ProjectileController? Shoot(string projectile, WeaponInfo? weapon = null, Fighter? target = null, float angle = 0)
    {
        var model = Fight.Run.ProjectilesSystem.GetProjectile(null, Fight.Hero, weapon ?? new WeaponInfo(),
            Fight.Hero.ProjectileDamageCharacteristic, Fight.Hero.HealthCharacteristic, ProjectileType.Main);
        return Fire(new Flight(Content.Load<Projectile>(projectile)!, model, Hero, target?.Transform.Position ?? new Vector3(0, 0, 10))
        {
            Target = target,
            Emitter = _muzzle,
            Angle = angle,
        }, new Vector3(0, MuzzleHeight, 0.7f));
    }

    public ProjectileController? Fire(Flight flight, Vector3 from)
    {
        var shot = ProjectileManager.Instance.FireAsync(flight, from).AsTask();
        Fight.Pass(1 / 60.0);
        return shot.Result;
    }

    public void Dispose() => Fight.Dispose();

    private static Fighter Place(Fighter fighter, Vector3 place, string layer)
    {
        (fighter.Object.Layer, fighter.Object.Tag) = (LayerTable.Parse(layer), layer);
        fighter.Transform.Position = place;
        fighter.Object.Add(new Body { Kinematic = true });
        fighter.Object.Add(new CapsuleCollider { Radius = 0.5f, Height = 1.8f });
        return fighter;
    }
}
