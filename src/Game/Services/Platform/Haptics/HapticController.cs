using Embermoor.Core.Startup;

namespace Embermoor.Services.Platform.Haptics;

/// <summary>Makes the device vibrate in the fight, if the player has switched that on.</summary>
public sealed class HapticController : ImmortalSingleton<HapticController>
{
    private HapticManager? _hapticManager;

    public void PlayPreset(HapticWrapper.PresetType presetType) => HapticWrapper.PlayPreset(presetType);

    public void HapticEnable(bool state) => HapticWrapper.HapticsEnabled = state;

    // Not in OnStarted: the first vibration creates this object, and must already respect the player's setting.
    protected override Task OnAwake()
    {
        _hapticManager = GameCore.Instance.HapticManager;
        _hapticManager.OnHapticChanged += HapticEnable;
        HapticEnable(_hapticManager.HapticEnabled);
        return Task.CompletedTask;
    }

    protected override void OnDestroyed()
    {
        if (_hapticManager == null)
            return;

        _hapticManager.OnHapticChanged -= HapticEnable;
        HapticEnable(true);
    }
}
