using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Battle.Pickups;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Game.Tests.Modes;

namespace Game.Tests.Battle.Actors;

public sealed class SpawnTests
{
    private sealed class Lair : EnemySpawnPoint
    {
        public string Enemy { get; init; } = "wolf";
        public long Pause { get; init; }

        public override string EnemyId => Enemy;
        public override long RespawnTimeInSec => Pause;
    }

    [Fact]
    public void Enemies_live_only_around_the_hero()
    {
        using var host = new HeadlessHost();
        host.StartGame();
        var enemies = EnemiesManager.Instance;
        var (near, far) = (Add(30, 0, 5), Add(0, 60, 5));
        WaitForEnemy(host, near);
        Assert.Null(far.SpawnedEnemy);

        var stray = near.SpawnedEnemy!;
        stray.Transform.Position = new Vector3(33, 0, 0);
        host.RunSeconds(0.2);
        Assert.Same(stray, near.SpawnedEnemy);

        stray.Kill();
        host.RunSeconds(3);
        Assert.Null(near.SpawnedEnemy);
        host.RunSeconds(4);
        Assert.True(near.SpawnedEnemy is { IsAlive: true }, "It doesn't come back.");

        enemies.Hero.Transform.Position = new Vector3(0, 0, 90);
        WaitForEnemy(host, far);
        Assert.Null(near.SpawnedEnemy);
        Assert.DoesNotContain(enemies.Enemies, enemy => enemy.Transform.Position.Z < 40);
    }

    [Fact]
    public void What_a_wave_has_spawned_keeps_its_children_and_its_boss_bar_however_far_the_hero_is()
    {
        using var host = new HeadlessHost();
        var game = host.StartGame();
        host.ClearField();
        host.RunSeconds(2);
        var (enemies, barsTaken) = (EnemiesManager.Instance, 0);
        game.EventManager.SubscribeTo<StopBossWaveEvent>(_ => barsTaken++);
        var (ordered, wild) = (host.Wait(enemies.SpawnAsync("splitter", new Vector3(20, 0, 0), 1)), Add(-20, 0, 60, "splitter"));
        host.Wait(enemies.SpawnAsync("boss", new Vector3(0, 0, 11), 1)).SetBossHpBar();
        WaitForEnemy(host, wild);
        wild.SpawnedEnemy!.Kill();
        ordered.Kill();
        host.RunUntil(() => enemies.Enemies.Count(enemy => enemy.IsChild) == 4);

        enemies.Hero.Set(new Vector3(0, 0, -100));
        host.RunSeconds(1);

        Assert.Equal(ordered.DividedEnemies, enemies.Enemies.Where(enemy => enemy.IsChild));
        Assert.Equal(0, barsTaken);
    }

    [Fact]
    public void Who_has_no_time_to_return_waits_for_the_next_visit_and_who_is_unknown_stops_nobody()
    {
        using var host = new HeadlessHost();
        host.StartGame();
        Log.Expect("nobody");
        var (unknown, once) = (Add(10, 10, 5, "nobody"), Add(-10, 10, 0));
        WaitForEnemy(host, once);
        Assert.Null(unknown.SpawnedEnemy);
        once.SpawnedEnemy!.Kill();
        host.RunSeconds(3);
        Assert.Null(once.SpawnedEnemy);

        var hero = EnemiesManager.Instance.Hero.Transform;
        hero.Position = new Vector3(0, 0, 90);
        host.RunSeconds(0.5);
        hero.Position = Vector3.Zero;
        WaitForEnemy(host, once);
    }

    [Fact]
    public void An_only_enemy_counts_as_spent_once_the_player_owns_all_that_it_dropped()
    {
        using var host = new HeadlessHost();
        var state = host.StartGame().EnemySpawnStateManager;
        host.TravelTo(1);
        Lands.ReachLevel(40);
        var lair = Scenes.FindAll<EnemySpawnPoint>().Single(point => point.SingleSpawn);
        Visit();
        host.RunUntil(() => lair.SpawnedEnemy != null, 10);
        lair.SpawnedEnemy!.Kill();
        host.RunSeconds(0.3);
        Assert.False(state.IsSingleSpawn(lair.Name));

        host.PutHero(Vector3.Zero);
        host.RunSeconds(1);
        Visit();
        host.RunSeconds(2);
        Assert.Null(lair.SpawnedEnemy);
        foreach (var item in Scenes.FindAll<EquipmentLootController>())
            host.PutHero(item.Transform.Position with { Y = 0 });

        host.RunSeconds(2);
        Assert.True(state.IsSingleSpawn(lair.Name));

        void Visit() => host.PutHero(lair.Position - Vector3.UnitZ * 10);
    }

    [Fact]
    public void A_boss_also_rests_while_the_game_is_closed()
    {
        using var core = new HeadlessCore();
        EnemySpawnStateManager State() => core.Get<EnemySpawnStateManager>();
        State().AddEnemyDeathTimeState("boss");
        State().MarkAsSingleSpawn("guard");
        core.SaveAndReopen(TimeSpan.FromSeconds(100));

        Assert.True(State().TryGetRestOfTimeToSpawn("boss", 300, out var rest));
        Assert.Equal(200, rest);
        Assert.True(State().IsSingleSpawn("guard"));

        core.Pass(TimeSpan.FromSeconds(200));
        Assert.False(State().TryGetRestOfTimeToSpawn("boss", 300, out rest));
        Assert.Equal(0, rest);
    }

    [Fact]
    public void A_clock_that_is_set_back_keeps_nobody_away_for_longer_than_his_time()
    {
        using var host = new HeadlessHost();
        var state = host.StartGame().EnemySpawnStateManager;
        var lair = Add(20, 0, 5);
        WaitForEnemy(host, lair);
        lair.SpawnedEnemy!.Kill();
        state.AddEnemyDeathTimeState("boss");

        host.ClockShift -= TimeSpan.FromDays(30);
        host.RunFrames(1);
        Assert.True(state.TryGetRestOfTimeToSpawn("boss", 5, out var rest));
        host.RunSeconds(6);

        Assert.Equal((5, false), (rest, state.IsEnemyDied("boss", 5)));
        Assert.NotNull(lair.SpawnedEnemy);
    }

    [Fact]
    public void A_boss_who_died_before_the_game_was_started_is_due_as_much_earlier()
    {
        using var host = new HeadlessHost();
        var game = host.StartGame();
        game.EnemySpawnStateManager.AddEnemyDeathTimeState("Barrow");
        host.RunSeconds(30);
        var due = default(DateTime);
        game.EventManager.SubscribeTo<EnemyRespawnTimerEvent>(e => due = e.RespawnTime);
        Content.Load<Template>("BossLair")!.Spawn().Name = "Barrow";
        host.RunFrames(2);
        Assert.Equal(40 * 60 - 30, (due.ToUniversalTime() - Clock.Real.GetUtcNow()).TotalSeconds, 2.0);
    }

    /// <summary>Its figure may have to be read first.</summary>
    private static void WaitForEnemy(HeadlessHost host, Lair place) => host.Wait(Frame.Until(() => place.SpawnedEnemy != null).AsTask());

    private static Lair Add(float x, float z, long pause, string enemy = "wolf")
    {
        var place = new SceneObject($"Lair {x} {z}");
        place.Transform.Position = new Vector3(x, 0, z);
        return (Lair)place.Add(new Lair { Enemy = enemy, Pause = pause });
    }
}
