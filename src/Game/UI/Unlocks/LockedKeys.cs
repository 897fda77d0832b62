using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.UI.Unlocks;

/// <summary>When the player presses the key of a feature that is still locked, shows the level that unlocks it.</summary>
public sealed class LockedKeys : Component, IUpdate
{
    private readonly List<(Hotkey Key, string NameKey, ActiveByLevelController Gate)> _keys = [];

    /// <summary>Adds the keys of a HUD button. The first tooltip in it names the feature.</summary>
    public void Add(SceneObject button, ActiveByLevelController gate)
    {
        if (button.GetInChildren<Tooltip>(inactiveToo: true) is not { } name)
            return;

        foreach (var key in button.GetAllInChildren<Hotkey>(inactiveToo: true))
            _keys.Add((key, name.TextKey, gate));
    }

    public void Update()
    {
        foreach (var (key, nameKey, gate) in _keys)
        {
            if (key.WasPressed && !gate.HasEnoughLevel() && Pointer.Enabled && BackKey.Reaches(this))
                Show(Translations.Get(nameKey), gate.LevelToUnlock);
        }
    }

    private void Show(string feature, int level) =>
        Get<ErrorController>()!.ShowError(Translations.Get(LocalizationKeys.Unlocks.FromLevel, feature, level));
}
