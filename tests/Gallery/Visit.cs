using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.World.Cameras;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Arena;
using Embermoor.Modes.Dungeons;
using Embermoor.Modes.Festivals.MiniGames;
using Embermoor.Modes.Gates;
using Embermoor.Modes.Waves;
using Harness;
using Harness.Saves;
using static Embermoor.Modes.Festivals.FestivalMiniGamesManager;

namespace Gallery;

/// <summary>A chapter, a dungeon or an arena in the real game, with its monsters standing still.</summary>
internal static class Visit
{
    /// <summary>Monsters come one by one.</summary>
    private const int FramesToFill = 240;

    private static Component? ClosedPlace => ArenaController.Instance.IsBusy
        ? ArenaController.Instance
        : (Component?)MobsWaveController.Instance.Arena ?? DungeonsController.Instance.CurrentDungeon ?? FestivalGame;

    private static Component? FestivalGame =>
        (Component?)FestivalMiniGameController.Instance.PinataPen.Boss ?? FestivalMiniGameController.Instance.HideAndSeekMediator.Hider;

    public static bool IsPlace(string name) =>
        name.Split('_') is ["chapter" or "dungeon" or "waves" or "duel" or "festival" or "pinata" or "hider", _];

    /// <param name="name">
    /// "chapter_2", "dungeon_2", "duel_2" or "waves_2" (the second arena); during a festival "festival_2", "pinata_2" or "hider_2".
    /// "@19" behind it is the hero's level.
    /// </param>
    public static async Task Begin(string name)
    {
        await new GameDriver().StartGame();
        var (core, words) = (GameCore.Instance, name.Split('_', '@'));
        if (words is [_, _, var level])
            core.BattleManager.State.LevelUpState!.LastTakenLevel = core.BattleManager.Progression.State.Level = int.Parse(level);

        if (words[0] is "festival" or "pinata" or "hider")
            FestivalPreset.MoveClockIntoFestival(core);

        SavePresets.SkipGreetings(core);
        await ChapterTravel.GoAsync($"chapter_{words[1]}");

        // A new hero falls from the sky.
        await Frame.Delay(2);
        if (words[0] == "dungeon")
        {
            await DungeonsController.Instance.PreloadDungeon($"dungeon_{words[1]}");
            core.EventManager.PushEvent(new StartDungeonBattleEvent($"dungeon_{words[1]}"));
        }

        if (words[0] == "waves")
            await BeginWaves(int.Parse(words[1]));
        else if (words[0] == "duel")
            await BeginDuel();
        else if (words[0] is "pinata" or "hider")
            await BeginFestivalGame(words[0] == "pinata" ? MiniGameType.Pinata : MiniGameType.HideAndSeek);

        EnemiesManager.Instance.Hero.Enabled = false;
        Scenes.Find<CameraMovingController>()!.Enabled = false;
    }

    /// <param name="position">In a dungeon or an arena it is measured from its root.</param>
    /// <returns>Where the hero stands in the world.</returns>
    public static async Task<Vector3> GoTo(Vector3 position)
    {
        position += ClosedPlace?.Transform.Position ?? Vector3.Zero;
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

    private static async Task BeginWaves(int number)
    {
        var (arenas, waves) = (Content.Load<ArenaResources>("WaveArenas")!.Elements, GameCore.Instance.MobsWavesManager);
        var chosen = arenas[(number - 1) % arenas.Count].Item2;
        arenas.ForEach(arena => arena.Item2 = chosen);
        waves.MaxAchievedLevel = GameCore.Instance.BattleManager.Progression.Level - 1;
        MobsWaveController.Instance.StartBattle();
        await Fight(seconds: 6.2);
    }

    private static Task BeginDuel()
    {
        ArenaController.Instance.StartBattle();
        return Fight(seconds: 3);
    }

    private static Task BeginFestivalGame(MiniGameType game)
    {
        FestivalMiniGameController.Instance.TryStartMiniGame(game);
        return Fight(seconds: 2);
    }

    private static async Task Fight(double seconds)
    {
        GameCore.Instance.BattleManager.CheatManager.IsImmortal = true;
        var camera = Camera.Main!;
        camera.Enabled = false;
        await Frame.Delay(seconds);
        camera.Enabled = true;
    }
}
