using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Battle.World.Stage;
using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Progress;
using Embermoor.Services.Platform.Rating;

namespace Game.Tests;

/// <summary>The real game, from its first scene on.</summary>
public static class HeadlessGame
{
    /// <summary>Runs until the loading screen has gone and the player could begin. No offer opens by itself.</summary>
    public static GameCore StartGame(this HeadlessHost host, params Action<EventManager>[] listeners)
    {
        ContentTypes.Add(typeof(GameCore).Assembly);
        host.Wait(Scenes.Load(ConstDefaults.SceneName.AppStart));
        GameCore.Instance.EventManager.SubscribeTo<ReturnToBaseEvent>(_ => SkipLoginReward());
        GameCore.Instance.EventManager.SubscribeTo<GameLoaded>(_ => GameCore.Instance.ShowAdvertisingManager.IsCheatOff = true);
        foreach (var listen in listeners)
            listen(GameCore.Instance.EventManager);

        host.Wait(UntilPlayable());
        return GameCore.Instance;
    }

    /// <summary>No walls and no enemies: only the hero, and where he lands and rises.</summary>
    public static void ClearField(this HeadlessHost host)
    {
        host.SkipRatingPrompt();
        Scenes.Find<SpawnsPreloader>()!.Object.Destroy();
        host.RunFrames(2);
        foreach (var enemy in EnemiesManager.Instance.Enemies.ToArray())
            enemy.DisableAndReturnToPool();
    }

    /// <summary>It would pause the game after the first boss.</summary>
    public static void SkipRatingPrompt(this HeadlessHost host) => GameCore.Instance.RateUsManager.SetStatus(RateUsStatus.Never);

    /// <summary>Its window would pause every test that comes home. <c>GameDriver.StartGame</c> leaves it on.</summary>
    private static void SkipLoginReward() => Scenes.Find<DailyRewardsWindowTrigger>()?.Enabled = false;

    private static async Task UntilPlayable()
    {
        var screen = Scenes.Find<LoadingScreenController>()!;
        while (screen.Object.Active)
            await Frame.Next();
    }
}
