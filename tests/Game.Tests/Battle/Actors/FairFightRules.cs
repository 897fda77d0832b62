using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Actors.Enemies.Minds;
using Embermoor.Battle.Actors.Enemies.Minds.Attacks;
using Embermoor.Battle.Actors.Enemies.Minds.Jumps;
using Embermoor.Battle.Actors.Enemies.Minds.Moves;
using Embermoor.Battle.Effects.Zones;
using Embermoor.Battle.World.Shots;
using Embermoor.Engine;
using Embermoor.Resources.Tables;

namespace Game.Tests.Battle.Actors;

/// <summary>Reads one enemy's mind and says, in a sentence each, what is unfair about it.</summary>
internal sealed class FairFightRules(EnemyController enemy, BattleCommonResources resources, IReadOnlyList<Template> templates)
{
    private const float NoticeRange = 9, FastestShot = 7, NarrowestGap = 1.5f, StillLine = 0.35f;
    private const float LungeWarning = 0.4f, ShotWarning = 0.6f, ZoneWarning = 0.9f, BossWarning = 0.9f;
    private const float Rounding = 0.001f;

    private readonly List<string> _problems = [];
    private readonly HashSet<Shot> _checkedShots = [];

    private bool IsBoss => enemy.EnemySetting.IsBoss;
    private IEnumerable<List<EnemyBehavior>> Patterns => enemy.AI.AllPatterns.Select(pattern => pattern.EnemyPattern.AllBehaviors);
    private float AttackRange => IsBoss ? 6.5f : Patterns.Any(pattern => pattern.Exists(Moves)) ? 6 : 5.5f;

    public List<string> FindProblems()
    {
        foreach (var pattern in Patterns)
        {
            for (var i = 0; i < pattern.Count; i++)
            {
                if (pattern[i] is Aiming or AimingWithLine)
                    AtMost(((AimEnemyBehavior)pattern[i]).AttackRange, NoticeRange, "the range at which it notices the hero");
                if (pattern[i] is AimingWithLine line)
                    AtLeast(line.DelayToDisable + (line.UpdateTargetPosition ? 0 : line.Duration), StillLine, "the line's still time");
                if (IsAttack(pattern, i))
                    CheckAttack(pattern, i);
            }

            var last = Enumerable.Range(0, pattern.Count).LastOrDefault(i => IsAttack(pattern, i), -1);
            var rest = pattern.Skip(last).OfType<Idle>().Sum(idle => idle.Duration);
            if (last >= 0)
                AtLeast(rest, IsBoss ? 1.2f : 0.6f, $"the Idle after {Kind(pattern[last])}");
        }

        return _problems;
    }

    private static string Kind(EnemyBehavior behavior) => behavior.GetType().Name;

    private static bool Moves(EnemyBehavior behavior) =>
        behavior is MoveEnemyBehavior and not ZoneControl or DashBehavior or WalkingShooting;

    /// <summary>A jump is one only when it is meant for the hero.</summary>
    private static bool IsAttack(List<EnemyBehavior> pattern, int index) => pattern[index] switch
    {
        JumpingToAimingPoint => pattern.Take(index).LastOrDefault(behavior => behavior is AimEnemyBehavior) is not AimingJump,
        var behavior => behavior is AttackEnemyBehavior or ToPlayerPositionJumping,
    };

    private void CheckAttack(List<EnemyBehavior> pattern, int index)
    {
        var attack = pattern[index];
        var (ownWarning, needed) = attack switch
        {
            ShootingBehavior shooting => (CheckShots(shooting.ShotSequence), ShotWarning),
            SpawnEffectAttack strikes => (CheckStrikes(strikes.Sequence), 0),
            CollisionAttack blow => (blow.StartDelay, LungeWarning),
            _ => (0, LungeWarning),
        };

        // Back to the last walk. An attack straight after another one is a part of it.
        var before = Enumerable.Range(0, index).Reverse().TakeWhile(i => IsAttack(pattern, i) || !Moves(pattern[i])).ToList();
        if (before.Select(i => pattern[i]).FirstOrDefault(behavior => behavior is Aiming or AimingWithLine) is AimEnemyBehavior aim)
            AtMost(aim.AttackRange, AttackRange, $"the attackRange before {Kind(attack)}");
        else
            Add($"{Kind(attack)} needs an Aiming between it and the last move");
        if (index > 0 && IsAttack(pattern, index - 1))
            return;

        var warning = ownWarning + before.TakeWhile(i => !IsAttack(pattern, i)).Sum(i => pattern[i] switch
        {
            Idle { StartAnimatorParameters.Length: > 0 } idle => idle.Duration,
            AimingWithLine line => line.Duration,
            _ => 0,
        });
        var opensPattern = !Enumerable.Range(0, index).Any(i => IsAttack(pattern, i));
        AtLeast(warning, IsBoss && opensPattern ? BossWarning : needed, $"the warning before {Kind(attack)}");
    }

    /// <summary>Returns the seconds before the first shot.</summary>
    private float CheckShots(ShotSequence sequence)
    {
        foreach (var shot in sequence.ShotSettings.Select(step => step.Shot).Where(_checkedShots.Add))
        {
            foreach (var settings in shot.ProjectileSettings)
                CheckProjectile(settings.Projectile);

            var angles = shot.ProjectileSettings.Where(settings => !settings.Projectile.IsParabola)
                .Select(settings => (settings.Angle % 360 + 360) % 360).Distinct().Order().ToList();
            for (var i = 0; angles.Count > 1 && i < angles.Count; i++)
            {
                var between = float.DegreesToRadians(angles[(i + 1) % angles.Count] - angles[i]);
                AtLeast(2 * AttackRange * MathF.Abs(MathF.Sin(between / 2)), NarrowestGap, $"a gap of {shot.Name} at {AttackRange} units");
            }
        }

        return sequence.ShotSettings.FirstOrDefault()?.StartDelay ?? 0;
    }

    private void CheckProjectile(Projectile projectile)
    {
        if (Effect(projectile.ShootingEnvironmentEffect)?.Get<EnemyShootingEEController>() is { } shooter)
            AtLeast(CheckShots(shooter.DefaultShotSequence), ShotWarning, $"the time before {shooter.Name} shoots");
        if (projectile.IsParabola)
            return;

        var hanging = projectile.IsAutoAiming ? projectile.AutoAimingMovingDelay.Y - projectile.AutoAimingMovingDelay.X : 0;
        var reach = projectile.Speed * (projectile.LifetimeOrLongest - hanging) / (projectile.CanReturn ? 2 : 1);
        AtMost(projectile.Speed, FastestShot, $"the speed of {projectile.Name}");
        AtMost(reach, IsBoss || projectile.BounceCount > 0 ? 12 : 9, $"speed times lifetime of {projectile.Name}");
    }

    /// <summary>Each strike warns by itself. Returns the seconds before the first one hurts.</summary>
    private float CheckStrikes(EnvironmentEffectsSequence sequence)
    {
        var (start, first) = (0f, float.PositiveInfinity);
        foreach (var entry in sequence.Settings)
        {
            start += entry.StartDelay;
            foreach (var strike in entry.EnvironmentEffect.EnvironmentEffectSettings)
            {
                var warning = strike.Delay + (Effect(strike.SpawnEffect)?.Get<EEController>()) switch
                {
                    AimingEEController mark => mark.Duration,
                    EnvironmentEffectController zone => zone.DamageDelay,
                    EnemyShootingEEController shooter => CheckShots(strike.ShotSequence ?? shooter.DefaultShotSequence),
                    _ => 0,
                };
                AtLeast(warning, ZoneWarning, $"the time from {strike.SpawnEffect} showing to its hurting");
                first = MathF.Min(first, start + warning);
            }
        }

        return first;
    }

    /// <summary>Those of bundles have no line in the table.</summary>
    private SceneObject? Effect(string id) =>
        resources.TryGetItemById(id, out var item) ? item.Object : templates.FirstOrDefault(template => template.Name == id)?.Root;

    private void AtLeast(float value, float least, string what)
    {
        if (value < least - Rounding)
            Add($"{what} is {value:0.##}, less than {least}");
    }

    private void AtMost(float value, float most, string what)
    {
        if (value > most + Rounding)
            Add($"{what} is {value:0.##}, more than {most}");
    }

    private void Add(string problem) => _problems.Add($"{enemy.Name} ({enemy.AI.Name}): {problem}");
}
