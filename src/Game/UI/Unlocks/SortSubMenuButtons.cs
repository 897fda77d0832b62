using Embermoor.Engine;

namespace Embermoor.UI.Unlocks;

/// <summary>Locks each button of a menu until the hero has the level for its feature, and sorts the buttons by that level.</summary>
public sealed class SortSubMenuButtons : Component
{
    [Content(Required = true)] private LevelsToUnlockIcons _levelsToUnlockIcons = null!;

    /// <summary>The menu's buttons. Each needs an <see cref="ActiveByLevelController"/> on the same object.</summary>
    [Content] private List<ButtonOpenerWindow> _subMenuButtons = [];

    protected override void OnStarted()
    {
        foreach (var (index, button) in _subMenuButtons.OrderBy(LevelOf).Index())
        {
            button.Get<ActiveByLevelController>()!.LevelToUnlock = LevelOf(button);
            button.Object.SiblingIndex = index;
        }
    }

    private int LevelOf(ButtonOpenerWindow button) => _levelsToUnlockIcons.GetLevel(button.BattleWindowType);
}
