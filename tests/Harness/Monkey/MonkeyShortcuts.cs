/*
 * Drives the hero through events that random input would rarely reach, by calling the game's own
 * managers and models instead of pressing controls. Take makes one weighted draw and runs a single
 * event, while FightForLong repeats the pair of going to a spawn point and striking down what
 * stands near. Moves to a trigger or a spawn point share one routine, which prefers places that
 * the usage counts show as seldom visited. Waits go through the driver.
 */
using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.World.Hero;
using Embermoor.Battle.World.Stage;
using Embermoor.Core.Loading;
using Embermoor.Meta.Economy;
using Embermoor.Modes;
using Embermoor.Modes.Arena;
using Embermoor.Modes.Dungeons;
using Embermoor.Modes.Gates;

namespace Harness.Monkey;

/// <summary>What happens to every player sooner or later, but would take hours of random keys: he arrives, wins, dies and earns.</summary>
internal sealed class MonkeyShortcuts(GameDriver driver, Random random, UsageCounts usage, Action<string> note)
{
    private const float StrikeRadius = 20;

    /// <summary>
    /// Ordered from the place itself backwards, because the first free spot is taken.
    /// </summary>
    private static readonly float[] StepsBack = [0, 1.25f, 2.5f];

    private GameCore Game => driver.Game;
    private bool IsInDungeon => Game.DungeonsManager.CurrentDungeon != "";

    /// <summary>Waves and duels end by themselves, and no way leads out before.</summary>
    private bool IsLockedIn => Game.BattleModeManager.IsRunning(~BattleModes.Dungeon) || ArenaController.Instance.IsBusy;

    public Task Take()
    {
        // Without a living hero in the field nothing happens, and the turn passes without a draw.
        if (!driver.IsInField || Scenes.Find<PlayerController>() is not { BaseHealthCharacteristic.IsAlive: true } hero)
            return Task.CompletedTask;

        var isFree = Game.BattleModeManager.IsFree && !IsLockedIn;
        // The order of the arms matters. When not free, rolls 14 to 23 add to the deaths and 24 to
        // 69 to the wins, so 14 in 100 die and 56 win; from 70 on he does nothing if locked in, or
        // else heads for a trigger. When free, 14 and 15 travel, 16 to 18 earn, 19 and 20 spend,
        // 21 to 31 seek a fight, and the other 68 go to a trigger.
        return random.Next(100) switch
        {
            < 4 => Die(hero),
            < 14 => WinFight(hero),
            < 24 when !isFree => Die(hero),
            < 70 when !isFree => WinFight(hero),
            _ when IsLockedIn => Task.CompletedTask,
            < 16 => Travel(),
            < 19 => Earn(),
            < 21 => SpendAll(),
            < 32 => GoToFight(hero),
            _ => GoToTrigger(),
        };
    }

    /// <summary>From pack to pack, without opening a window.</summary>
    public async Task FightForLong()
    {
        var end = Clock.Real.Seconds + random.Next(60, 240);
        note("fights for minutes");
        // The time is checked only between rounds, so the last round may run past the end.
        while (Clock.Real.Seconds < end && await driver.CloseAll())
        {
            // Looked up again in each round, since the last fight may have killed him or started
            // something that locks him in.
            if (Scenes.Find<PlayerController>() is not { BaseHealthCharacteristic.IsAlive: true } hero || IsLockedIn)
                return;

            await GoToFight(hero);
            await WinFight(hero);
        }
    }

    private Task Die(PlayerController hero)
    {
        note("is struck down");
        hero.BaseHealthCharacteristic.ApplyDamage(hero.Model.MaxHP * 100, HitType.Normal, new HitInfo(HitType.Normal, 0));
        return Task.CompletedTask;
    }

    /// <summary>Until a window opens, or for some seconds.</summary>
    private async Task WinFight(PlayerController hero)
    {
        note("strikes down the enemies around");
        // The number of rounds is drawn once: 1 to 3 when free, otherwise 1 to 39, with half a
        // second after each.
        for (var left = random.Next(1, Game.BattleModeManager.IsFree ? 4 : 40); left > 0 && driver.IsInField && hero.IsLive; left--)
        {
            // Loops over a copy, so that a hit may change the list of enemies meanwhile.
            foreach (var enemy in EnemiesManager.Instance.Enemies.ToArray())
            {
                if (enemy is { IsLive: true, IsAlive: true } && DistanceBetween(enemy, hero) < StrikeRadius)
                    enemy.Model.Hit(new HitInfo(HitType.Normal, enemy.Model.MaxHP));
            }

            await driver.Wait(0.5);
        }
    }

    private Task Travel()
    {
        var chapters = Game.ChaptersManager.GetChapterIds();
        var chapter = chapters[random.Next(chapters.Count)];
        note($"travels to {chapter}");
        Game.EventManager.PushEvent<StartLoadingChapterEvent>();
        ChapterTravel.GoAsync(chapter).Forget();
        // The journey isn't awaited, so the monkey goes on after at most ten seconds even if the
        // field hasn't come back.
        return driver.TryUntil(() => driver.IsInField, 10 * random.NextDouble());
    }

    private Task Earn()
    {
        note("earns money and experience");
        foreach (var currency in Enum.GetValues<CurrencyType>())
            Game.CurrencyManager.AddCurrencyAmount(currency, random.Next(currency == CurrencyType.Soft ? 20_000 : 300), source: null);
        var progression = Game.BattleManager.Progression;
        // A tenth of the experience for the current level, but at level 1 that of level 2 is
        // taken.
        progression.AddExperience(progression.GetExperienceForLevel(Math.Max(2, progression.Level)) * 0.1f);
        return Task.CompletedTask;
    }

    private Task SpendAll()
    {
        var currency = random.GetItems(Enum.GetValues<CurrencyType>(), 1)[0];
        note($"runs out of {currency}");
        var wallet = Game.CurrencyManager;
        wallet.TryToSpendCurrency(currency, wallet.GetCurrencyAmount(currency), CurrencySpendSource.ChestPackPurchase, "");
        return Task.CompletedTask;
    }

    /// <summary>A person, a door or a portal; within a dungeon only its exit, since no other way leads out.</summary>
    private Task GoToTrigger() =>
        GoToOneOf(Scenes.FindAll<PlayerTrigger>().FindAll(each => each is DungeonExitTrigger == IsInDungeon), seconds: 3);

    /// <summary>So that level-ups and deaths come in between everything else.</summary>
    private Task GoToFight(PlayerController hero)
    {
        var nearest = Scenes.FindAll<EnemySpawnPoint>().OrderBy(point => DistanceBetween(point, hero));
        // One time in three every spawn point is a candidate, otherwise only the four nearest.
        return IsInDungeon ? Task.CompletedTask : GoToOneOf([.. nearest.Take(random.Next(3) == 0 ? int.MaxValue : 4)], seconds: 10);
    }

    /// <param name="seconds">How long he stays at most.</param>
    private Task GoToOneOf(IReadOnlyList<Component> places, double seconds)
    {
        if (places.Count == 0)
            return Task.CompletedTask;

        // Needs at least one place, hence the check above. The pick counts as a use even if no
        // spot there turns out to be free, so a blocked place also becomes less likely.
        var place = usage.PickRarelyUsed(places, tries: 6);
        var spots = StepsBack.Select(distance => place.Transform.Position - place.Transform.Forward * distance).Where(IsFree).ToList();
        if (spots.Count == 0)
            return Task.CompletedTask;

        note($"arrives at {place.Object.Path}");
        driver.Walk(default);
        Scenes.Find<PlayerSpawner>()!.MovePlayer(spots[0]);
        // He stays for a random part of the given time, and less if something takes him out of the
        // field.
        return driver.TryUntil(() => !driver.IsInField, random.NextDouble() * seconds);
    }

    private static float DistanceBetween(Component a, Component b) => Vector3.Distance(a.Transform.Position, b.Transform.Position);

    /// <summary>
    /// The height of the spot is ignored: a radius of 0.6 around a centre at 0.6 just reaches down
    /// to zero. One hit settles the answer, so a buffer for one collider is enough.
    /// </summary>
    private static bool IsFree(Vector3 spot) =>
        Physics.Overlap(spot with { Y = 0.6f }, 0.6f, new Collider[1], LayerMask.Of("Obstacle", "Frame", "Water")) == 0;
}
