using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Unlocks;

namespace Embermoor.Modes.NoticeBoard;

/// <summary>Tells what a mode is, where it is found, and from which level.</summary>
public sealed class GameModeCard : Component
{
    /// <summary>The key of the mode in the unlock table.</summary>
    [Content] private string _unlockKey = "";
    [Content(Required = true)] private LocalizationText _level = null!;
    [Content(Required = true)] private SceneObject _lockMark = null!;
    [Content(Required = true)] private SceneObject _openMark = null!;

    protected override void OnEnabled()
    {
        var core = GameCore.Instance;
        var level = core.CoreLogicManager.GetManager<CommonData>()!.UnlockUIButtons.GetLevel(_unlockKey);
        _level.SetLocalizationArgs(level);
        _openMark.Active = core.BattleManager.Progression.Level >= level;
        _lockMark.Active = !_openMark.Active;
    }
}
