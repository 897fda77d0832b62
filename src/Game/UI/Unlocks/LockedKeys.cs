using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Modes;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.UI.Unlocks;

/// <summary>When the player presses the key of a feature that is locked, or closed in a dungeon or a duel, tells him why.</summary>
public sealed class LockedKeys : Component, IUpdate
{
    private readonly List<(Hotkey Key, string NameKey, ModeVisibility Modes, ActiveByLevelController? Gate)> _keys = [];

    /// <summary>Adds the keys of a HUD button. The first tooltip in it names the feature.</summary>
    public void Add(SceneObject button, ModeVisibility modes, ActiveByLevelController? gate)
    {
        if (button.GetInChildren<Tooltip>(inactiveToo: true) is not { } name)
            return;

        foreach (var key in button.GetAllInChildren<Hotkey>(inactiveToo: true))
            _keys.Add((key, name.TextKey, modes, gate));
    }

    public void Update()
    {
        foreach (var (key, nameKey, modes, gate) in _keys)
        {
            if (!key.WasPressed || !Pointer.Enabled || !BackKey.Reaches(this))
                continue;

            if (gate?.HasEnoughLevel() == false)
                Show(LocalizationKeys.Unlocks.FromLevel, Translations.Get(nameKey), gate.LevelToUnlock);
            else if (modes.IsHiding)
                Show(LocalizationKeys.Unlocks.NotHere, Translations.Get(nameKey));
        }
    }

    private void Show(string key, params object[] arguments) => Get<ErrorController>()!.ShowError(Translations.Get(key, arguments));
}
