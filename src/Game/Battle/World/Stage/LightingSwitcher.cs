using Embermoor.Engine;

namespace Embermoor.Battle.World.Stage;

/// <summary>Dims the main light on its object, or switches it off, while the hero is in a dungeon.</summary>
public sealed class LightingSwitcher : Component
{
    [Content] private float _mainLightIntensity = 0.4f;
    [Content] private float _dungeonLightIntensity = 0.2f;

    private MainLight Light => Get<MainLight>() ?? throw new InvalidOperationException($"{this} needs a main light beside it.");

    public void MainLightSetup() => Light.Intensity = _mainLightIntensity;
    public void DungeonLightSetup() => Light.Intensity = _dungeonLightIntensity;
    public void MainLightSwitch() => Light.Enabled = !Light.Enabled;
}
