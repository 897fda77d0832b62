using Embermoor.Battle.Effects.Zones;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Shots;
using Embermoor.Battle.World.Shots.Attacks;
using Embermoor.Engine;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Spawning;
using Embermoor.Resources.Tables;
using Projectile = Embermoor.Battle.World.Shots.Projectile;

namespace Gallery;

/// <summary>Repeatedly fires one kind of projectile along its z axis.</summary>
public sealed class Barrage : CharacterController<ICharacter>, IUpdate
{
    private static readonly ProjectilesSystem Models = new(new CheatManager());

    [Content(Required = true)] private Projectile _projectile = null!;
    [Content] private float _interval = 0.4f;

    /// <summary>Status effects on its shots.</summary>
    [Content] private string _effect = "";

    /// <summary>Shows where they will go.</summary>
    [Content] private Shot? _warning = null;

    private double _next;

    public void Update()
    {
        if (Clock.Game.Seconds < _next)
            return;

        _next = Clock.Game.Seconds + _interval;
        var weapon = new WeaponInfo();
        if (_effect.Length > 0)
            weapon.AddEffectData(_effect, _effect);
        var model = Models.GetSimpleProjectile(null!);
        var flight = new Flight(_projectile, model, this, Transform.Position + Transform.Forward * 6) { Targets = ShotTargets.Player };
        ProjectileManager.Instance.FireAsync(flight, Transform.Position).Forget();
    }

    protected override void OnStarted()
    {
        Warn();
        if (ProjectileManager.Instance.PoolTable != null)
            return;

        var resources = Content.Load<BattleCommonResources>("BattleCommonResources")!;
        ProjectileManager.Instance.Initialize(
            new IdentifiableComponentPoolTable<ProjectileController>(new ProjectileSpawnFactory(resources), "Projectiles", default));
        EnvironmentEffectMetaController.Instance.Initialize(
            new IdentifiableComponentPoolTable<BattleAssetItem>(new BattleAssetItemsSpawnFactory(resources), "Effects", default), this);
    }

    private void Warn()
    {
        foreach (var settings in _warning?.ProjectileSettings ?? [])
        {
            var line = Content.Load<AimingLineController>("AimingLine")!.Object.Spawn().Get<AimingLineController>()!;
            line.Show();
            line.SetParams(
                Transform.Position, Transform.Position + Transform.Forward, new AimingSettings(), settings, updateTargetPosition: true);
        }
    }
}

/// <summary>Repeatedly spawns a zone or a strike.</summary>
public sealed class Hazard : Component, IUpdate
{
    [Content(Required = true)] private string _effect = "";
    [Content] private float _interval = 3;

    private double _next;

    public void Update()
    {
        if (Clock.Game.Seconds < _next)
            return;

        _next = Clock.Game.Seconds + _interval;
        EnvironmentEffectMetaController.Instance.SpawnEnvironmentEffect(
            _effect, null, Transform.Position, Transform.Position, -1, 0.9f, "Player");
    }
}
