using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.World.Cameras;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Events;
using Embermoor.Modes.Dungeons;
using Embermoor.Modes.Gates;
using Harness;
using Harness.Saves;

namespace Gallery;

/// <summary>A chapter or a dungeon in the real game, with its monsters standing still.</summary>
internal static class Visit
{
    /// <summary>Monsters come one by one.</summary>
    private const int FramesToFill = 240;

    public static bool IsPlace(string name) => name.Split('_') is ["chapter" or "dungeon", _];

    /// <param name="name">"chapter_2" or "dungeon_2". With "@19" behind it the hero has that level.</param>
    public static async Task Begin(string name)
    {
        await new GameDriver().StartGame();
        var (core, words) = (GameCore.Instance, name.Split('_', '@'));
        if (words is [_, _, var level])
            core.BattleManager.State.LevelUpState!.LastTakenLevel = core.BattleManager.Progression.State.Level = int.Parse(level);

        SavePresets.SkipGreetings(core);
        await ChapterTravel.GoAsync($"chapter_{words[1]}");

        // A new hero falls from the sky.
        await Frame.Delay(2);
        if (words[0] == "dungeon")
        {
            await DungeonsController.Instance.PreloadDungeon($"dungeon_{words[1]}");
            core.EventManager.PushEvent(new StartDungeonBattleEvent($"dungeon_{words[1]}"));
        }

        EnemiesManager.Instance.Hero.Enabled = false;
        Scenes.Find<CameraMovingController>()!.Enabled = false;
    }

    /// <param name="position">In a dungeon it is measured from its root.</param>
    /// <returns>Where the hero stands in the world.</returns>
    public static async Task<Vector3> GoTo(Vector3 position)
    {
        position += DungeonsController.Instance.CurrentDungeon?.Transform.Position ?? Vector3.Zero;
        EnemiesManager.Instance.Hero.Set(position);
        var camera = Camera.Main!;
        camera.Enabled = false;
        for (var i = 0; i < FramesToFill; i++)
        {
            await Frame.Next();
            EnemiesManager.Instance.ToggleFreeze(true);
        }

        camera.Enabled = true;
        return position;
    }
}
