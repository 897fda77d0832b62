using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.UI.World;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Game.Tests.Battle.Effects;

public class BarTests
{
    [Fact]
    public void Hits_and_heals_are_told_over_the_head_and_the_oldest_gives_way()
    {
        using var host = new HeadlessHost();
        host.StartGame();
        host.ClearField();
        host.RunSeconds(2.5);
        host.RunUntil(() => Scenes.Find<DamageTextMetaController>() != null);
        var enemy = host.Wait(EnemiesManager.Instance.SpawnAsync("wolf", new Vector3(20, 0, 0), 100));
        host.Wait(Frame.Until(() => enemy.GetInChildren<WorldResistsInfoBar>() != null).AsTask());
        host.RunFrames(3);
        var health = enemy.BaseHealthCharacteristic;
        health.ApplyDamage(12.2f, HitType.Normal, new HitInfo(HitType.Normal, 12.2f));
        health.ApplyDamage(7, HitType.Crit, new HitInfo(HitType.Crit, 7));
        health.ApplyDamage(0.4f, HitType.Fire, new HitInfo(HitType.Fire, 0.4f));
        health.ApplyHeal(4.1f);
        Assert.Equal(["+5", "-13", "-7!"], Shown().Order(StringComparer.Ordinal));

        host.RunSeconds(1);
        Assert.Empty(Shown());

        var texts = Scenes.Find<DamageTextMetaController>()!;
        for (var i = 1; i <= 100; i++)
        {
            texts.SetDamage(enemy.Object, i, HitType.Normal, ActiveEffectKind.Empty);
            host.RunFrames(i % 4 == 0 ? 1 : 0);
        }

        Assert.Contains("-100", Shown());
        Assert.DoesNotContain("-1", Shown());
    }

    [Fact]
    public void Whom_a_quest_is_about_bears_a_mark()
    {
        using var host = new HeadlessHost();
        var quests = host.StartGame().LocalQuestsManager;
        host.ClearField();
        var enemy = host.Wait(EnemiesManager.Instance.SpawnAsync("wolf", new Vector3(20, 0, 0), 1));
        host.RunUntil(() => enemy.GetInChildren<WorldResistsInfoBar>() != null, 2);
        var mark = enemy.GetInChildren<EnemyWorldHealthBar>()!.Object.Find("Hunted")!;
        Assert.False(mark.Active);

        quests.SetTargets(["wolf"]);
        Assert.True(mark.Active);
        quests.SetTargets([]);
        Assert.False(mark.Active);
    }

    private static List<string> Shown() => [.. Scenes.FindAll<DamageTextController>().Select(text => text.Get<Label>()!.Text)];
}
