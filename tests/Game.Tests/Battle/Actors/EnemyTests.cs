using System.Numerics;
using System.Reflection;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Game.Tests.Battle.Actors;

public sealed class EnemyTests
{
    [Fact]
    public void Every_enemy_comes_fights_and_dies_back_into_its_pool()
    {
        using var host = new HeadlessHost();
        var core = host.StartGame();
        var hero = new SceneObject("TestHero") { Tag = "Player" }.Add<PlayerController>();
        typeof(CharacterController).GetProperty("Model")!.SetValue(hero, core.BattleManager.Player);
        var enemies = EnemiesManager.Instance;
        enemies.Initialize(hero);
        foreach (var id in Content.Names<Template>().Where(name => Content.Load<Template>(name)!.Root.Get<EnemyController>() != null && name != "Enemy"))
        {
            var enemy = host.Wait(enemies.SpawnAsync(id, new Vector3(6, 0, 4), 1));
            host.RunSeconds(6);
            Console.WriteLine($"{id} {enemy.Transform.Position} {enemy.Health()}");
            enemy.Kill();
            host.RunSeconds(4);
            Assert.False(enemy.Object.Active, id);
            foreach (var child in enemies.Enemies.ToArray())
                child.Kill();
            host.RunSeconds(4);
            Assert.Empty(enemies.Enemies);
        }
    }
}
static class X { public static float Health(this EnemyController e) => e.GetHealth(); }
