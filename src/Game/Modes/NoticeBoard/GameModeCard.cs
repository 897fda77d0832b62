using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Unlocks;

namespace Embermoor.Modes.NoticeBoard;

/// <summary>Tells what a mode is, where it is found, and from which level.</summary>
public sealed class GameModeCard : Component
{
    /// <summary>The mode's key in <c>unlockUIButtons</c>, which has the required level, such as "dungeons".</summary>
    [Content] private string _unlockKey = "";

    /// <summary>True for the waves. When they are unlocked, the card shows the level that the next trial needs.</summary>
    [Content] private bool _hasTrials = false;
    [Content(Required = true)] private LocalizationText _level = null!;
    [Content(Required = true)] private SceneObject _lockMark = null!;
    [Content(Required = true)] private SceneObject _openMark = null!;

    protected override void OnEnabled()
    {
        var core = GameCore.Instance;
        var level = core.CoreLogicManager.GetManager<CommonData>()!.UnlockUIButtons.GetLevel(_unlockKey);
        var isOpen = core.BattleManager.Progression.Level >= level;
        var waves = core.MobsWavesManager;
        if (isOpen && _hasTrials && !waves.AllWavesCompleted() && !waves.IsEnoughCharacterLevelToNextWave(out var nextLevel))
        {
            (isOpen, level) = (false, nextLevel);
            _level.ChangeLocalizationKey(LocalizationKeys.Waves.NeedsLevel);
        }

        _level.SetLocalizationArgs(level);
        _openMark.Active = isOpen;
        _lockMark.Active = !isOpen;
    }
}
