using Embermoor.DevTools.Cheats;
using Embermoor.DevTools.Options;

namespace Harness.Tour.Samples;

/// <summary>The tour plays a player's build, so it brings the developers' panel along and takes it away again.</summary>
internal abstract class CheatSample<T>(Key key) : WindowSample<T> where T : CheatWindow
{
    private SceneObject? _panel;

    public override async Task Open(GameDriver driver)
    {
        _panel = Content.Load<Template>("CheatPanel")!.Spawn();
        await driver.Wait(2.1);
        await driver.Press(key);
    }

    public override async Task Close(GameDriver driver)
    {
        await driver.CloseTop();
        await driver.Until(() => WindowCatalog.Top is not T, "Escape has closed it");
        _panel!.Destroy();
    }
}

internal sealed class CheatMenuSample() : CheatSample<CheatDebugMenu>(Key.F1);

internal sealed class DebugConsoleSample() : CheatSample<DebugConsole>(Key.F2);
