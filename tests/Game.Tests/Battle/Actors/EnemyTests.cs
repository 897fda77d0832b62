using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Engine;

namespace Game.Tests.Battle.Actors;

public sealed class EnemyTests
{
    [Fact]
    public void Every_enemy_fights_and_dies_back_into_its_pool()
    {
        using var host = new HeadlessHost();
        var enemies = Start(host);
        foreach (var id in Ids())
        {
            var enemy = host.Wait(enemies.SpawnAsync(id, new Vector3(6, 0, 4), 1));
            host.RunSeconds(6);
            KillAll();
            host.RunSeconds(4);
            Assert.False(enemy.Object.Active, $"{id} doesn't end");

            // Those whom it has set free.
            KillAll();
            host.RunSeconds(4);
            Assert.Empty(enemies.Enemies);
        }

        void KillAll()
        {
            foreach (var enemy in enemies.Enemies.ToArray())
                enemy.Kill();
        }
    }

    private static List<string> Ids() =>
        [.. Content.Names<Template>().Where(name => name != "Enemy" && Content.Load<Template>(name)!.Root.Get<EnemyController>() != null)];

    private static EnemiesManager Start(HeadlessHost host)
    {
        host.StartGame();
        // Their deaths bring levels, and nobody is here to choose abilities.
        Scenes.Find<LevelUpWindowOpener>()!.Destroy();
        return EnemiesManager.Instance;
    }
}
