using Embermoor.Battle.Logic.Run;
using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.UI.Unlocks;

/// <summary>Shows its object from the level that <c>unlockUIButtons</c> has for its key.</summary>
public class ActiveByLevelController : Component
{
    private int? _level;

    /// <summary>
    /// Seconds from reaching the level until the object is shown. With a delay, <see cref="DisableOnActive"/> is ignored.
    /// </summary>
    public float DelayToUnlock { get; set; }

    /// <summary>True if the object is shown below the level instead of from that level on, as for a lock.</summary>
    public bool DisableOnActive { get; set; }

    public string CfgKey { get; set; } = "";

    /// <summary>A text that names the required level. {0} is replaced by that level.</summary>
    public LocalizationText? TextToLocalize { get; set; }

    /// <summary>The level that unlocks the object. A value that code has set takes precedence over <see cref="CfgKey"/>.</summary>
    [Content(ByCodeOnly = true)]
    public int LevelToUnlock
    {
        get => _level ?? GameCore.Instance.DefsManager.CommonData.UnlockUIButtons.GetLevel(CfgKey);
        set
        {
            _level = value;
            UpdateView();
            Localize();
        }
    }

    public bool HasEnoughLevel() => GameCore.Instance.BattleManager.Progression.Level >= LevelToUnlock;

    public void UpdateView()
    {
        if (DelayToUnlock > 0)
            After(DelayToUnlock, () => ChangeVisibility(Object, HasEnoughLevel()));
        else
            ChangeVisibility(Object, HasEnoughLevel() != DisableOnActive);
    }

    public void Localize() => TextToLocalize?.SetLocalizationArgs(LevelToUnlock);

    protected virtual void ChangeVisibility(SceneObject target, bool isVisible) => target.SetHidden(this, !isVisible);

    protected override void OnCreated()
    {
        GameCore.Instance.EventManager.SubscribeTo<LevelChangedEvent>(OnLevelChanged);
        UpdateView();
        Localize();
    }

    private void OnLevelChanged(LevelChangedEvent e) => UpdateView();
}
