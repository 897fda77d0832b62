using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Logic.Chapters;
using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Gates;

namespace Game.Tests.Modes;

/// <summary>Gets a test's hero around the world.</summary>
public static class Lands
{
    /// <summary>The numbers of the chapters that have monsters.</summary>
    public static List<int> Built
    {
        get
        {
            using var core = new HeadlessCore();
            var chapters = core.Get<ChaptersData>().ChapterById;
            return [.. Enumerable.Range(1, chapters.Count).Where(number => chapters[$"chapter_{number}"].Monsters.Any())];
        }
    }

    public static void TravelTo(this HeadlessHost host, int chapter)
    {
        if (GameCore.Instance.ChaptersManager.CurrentChapter != $"chapter_{chapter}")
            host.Wait(ChapterTravel.GoAsync($"chapter_{chapter}"));

        // A new hero falls from the sky.
        host.RunSeconds(2.5);
        Assert.Equal($"chapter_{chapter}", GameCore.Instance.ChaptersManager.CurrentChapter);
    }

    public static void PutHero(this HeadlessHost host, Vector3 place)
    {
        Scenes.Find<PlayerSpawner>()!.MovePlayer(place);
        host.RunFrames(3);
    }

    /// <summary>Without the choice of abilities that comes with it.</summary>
    public static void ReachLevel(int level)
    {
        var run = GameCore.Instance.BattleManager;
        run.State.LevelUpState!.LastTakenLevel = level;
        run.Progression.AddExperience(run.Progression.GetExperienceForLevel(level) - run.Progression.Experience + 0.5f);
    }

    public static void WalkFor(this HeadlessHost host, Key direction, double seconds)
    {
        host.HoldKey(direction);
        host.RunSeconds(seconds);
        host.ReleaseKey(direction);
    }

    public static Vector3 HeroPosition => EnemiesManager.Instance.Hero.Transform.Position;
}
