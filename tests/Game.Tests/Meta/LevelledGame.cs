using Game.Tests.UI;
using Harness;

namespace Game.Tests.Meta;

internal static class LevelledGame
{
    /// <summary>Plays a new game whose hero has this level, and nothing else.</summary>
    public static void Play(int level, Func<GameDriver, Task> play)
    {
        using var rig = new KitRig();
        rig.ReachLevel(level);
        rig.Host.Wait(Run(new GameDriver()));

        async Task Run(GameDriver driver)
        {
            await driver.Wait(0.5);
            await driver.CloseAll();
            await driver.Wait(0.3);
            await play(driver);
        }
    }
}
