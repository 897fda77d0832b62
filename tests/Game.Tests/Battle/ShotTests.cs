using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Meta.Inventory;

namespace Game.Tests.Battle;

public class ShotTests
{
    [Theory]
    [InlineData(0.05, false, false, HitType.Headshot)]
    [InlineData(0.05, true, false, HitType.Crit)]
    [InlineData(0.05, false, true, HitType.Crit)]
    [InlineData(0.3, false, false, HitType.Crit)]
    [InlineData(0.7, false, false, HitType.Normal)]
    public void One_draw_decides_what_kind_of_hit_it_is(double draw, bool isBoss, bool wasHitBefore, HitType expected)
    {
        using var fight = new Fight();
        var damage = new ProjectileDamageCharacteristic(new Fixed(draw), fight.Get<CharacteristicsManager>(), fight.State)
        {
            HeadshotChance = 0.1f,
            CritChance = 0.5f,
        };
        var enemy = fight.AddEnemy(health: 1000, isBoss: isBoss);
        enemy.IsDamageReceivedOnce = wasHitBefore;

        var hit = damage.GetHit(enemy, default);

        Assert.Equal(expected, hit.Kind);
        Assert.Equal(expected == HitType.Headshot, hit.Damage == enemy.Health);
    }

    [Theory]
    [InlineData(0.2f, HitType.Headshot)]
    [InlineData(0.25f, HitType.Normal)]
    public void An_executioner_needs_a_weak_enemy(float healthLeft, HitType expected)
    {
        using var fight = new Fight();
        var damage = new ProjectileDamageCharacteristic(new Fixed(0.5), fight.Get<CharacteristicsManager>(), fight.State)
        {
            HeadshotAtDeathChance = 1,
            HeadshotAtDeathHp = 0.2f,
        };
        var enemy = fight.AddEnemy(health: 1000);
        enemy.Hit(new HitInfo(HitType.Normal, 1000 * (1 - healthLeft)));

        Assert.Equal(expected, damage.GetHit(enemy, default).Kind);
    }

    [Fact]
    public void The_heros_hit_is_known_before_it_lands()
    {
        using var fight = new Fight();
        fight.Wear(fight.AddItem("drum_shotgun_epic"), EquipmentPlace.Weapon);
        foreach (var ability in new[] { "power", "front_shot", "double_shot" })
            fight.Gain(ability);
        var damage = fight.Hero.ProjectileDamageCharacteristic;
        (damage.CritChance, damage.HeadshotChance) = (0, 0);
        var enemy = fight.AddEnemy(health: 1000);

        fight.Shoot(enemy);

        Assert.Equal(fight.Hero.HitDamage, 1000 - enemy.Health, 2);
        Assert.NotEqual(damage.BaseDamage, fight.Hero.HitDamage, 2);

        // Two shots in a row, each with two pellets ahead and two on either side.
        var health = enemy.Health;
        fight.Shoot(enemy, ProjectileType.Side);
        Assert.Equal((4, 8), (fight.Hero.ShotsAhead, fight.Hero.Pellets.Count));
        Assert.Equal(fight.Hero.Pellets.Damage, health - enemy.Health, 2);
    }

    [Fact]
    public void Fury_hits_harder_the_more_health_is_lost()
    {
        using var fight = new Fight();
        fight.Gain("fury");
        fight.Hero.Recalculate();
        var damage = fight.Hero.ProjectileDamageCharacteristic;
        (damage.CritChance, damage.HeadshotChance) = (0, 0);
        var enemy = fight.AddEnemy();
        var atFullHealth = damage.GetHit(enemy, default).Damage;

        fight.Hero.HealthCharacteristic.SetHealth(fight.Hero.MaxHP / 2);

        Assert.Equal(atFullHealth + damage.BaseDamage / 2, damage.GetHit(enemy, default).Damage, 3);
    }

    [Fact]
    public void A_shot_weakens_on_its_way()
    {
        var piercing = new WeaponInfo { IsPiercing = true, PiercingCount = 3, PiercingMultiplier = 0.2f };
        var bouncing = new WeaponInfo { IsBouncing = true, BounceCount = 2, BounceMultiplier = 0.5f };
        var jumping = new WeaponInfo { IsRicocheting = true, RicochetCount = 3, RicochetMultiplier = 0.3f };
        var manifold = new WeaponInfo { AdditionalArrowMultiplier = 0.25f, SequenceMultiplier = 0.2f };

        Assert.Equal(64, Hit(piercing, shot => Use(shot.CanPierce, shot.OnPierced, 2)));
        Assert.Equal(25, Hit(bouncing, shot => Use(shot.CanBounce, shot.OnBounced, 2)));
        Assert.Equal(40, Hit(jumping, shot => Use(shot.CanRicochet, shot.OnRicochet, 2)));
        Assert.Equal(30, Hit(new WeaponInfo { CanReturn = true }, shot => Use(shot.CanReturn, shot.OnReturn, 1)));
        Assert.Equal(60, Hit(manifold, _ => { }));
        Assert.Equal(80, Hit(manifold, _ => { }, ProjectileType.Side));

        static void Use(bool can, Action act, int times)
        {
            Assert.True(can);
            for (var i = 0; i < times; i++)
                act();
        }
    }

    [Fact]
    public void A_landed_shot_becomes_the_next_one_and_remembers_nothing()
    {
        using var fight = new Fight();
        var first = fight.Hero.GetProjectile();
        first.OnReturn();
        first.ReturnToPool();
        first.ReturnToPool();

        var second = fight.Hero.GetProjectile();
        var third = fight.Hero.GetProjectile();

        Assert.Same(first, second);
        Assert.NotSame(second, third);
        Assert.False(second.IsReturn);
    }

    [Fact]
    public void Shooting_allocates_nothing()
    {
        using var fight = new Fight();
        fight.Gain("fury");
        var enemy = fight.AddEnemy(health: 1_000_000);
        Shoot(100);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Shoot(1000);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void Shoot(int times)
        {
            for (var i = 0; i < times; i++)
                fight.Shoot(enemy);
        }
    }

    private static float Hit(WeaponInfo weapon, Action<IProjectile> fly, ProjectileType type = ProjectileType.Main)
    {
        using var fight = new Fight();
        var (shooter, target) = (fight.AddEnemy(shot: 100), fight.AddEnemy(health: 1000));
        var shot = fight.Run.ProjectilesSystem.GetProjectile(
            null, shooter, weapon, shooter.BaseProjectileCharacteristic, shooter.BaseHealthCharacteristic, type);
        fly(shot);
        shot.ApplyProjectileDamage(target, default);
        return MathF.Round(1000 - target.Health, 3);
    }

    private sealed class Fixed(double draw) : Random
    {
        public override double NextDouble() => draw;
    }
}
