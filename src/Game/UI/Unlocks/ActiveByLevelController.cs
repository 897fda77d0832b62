using Embermoor.Battle.Logic.Run;
using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.UI.Unlocks;

/// <summary>Shows its object from the level on that a row of <c>unlockUIButtons</c> names.</summary>
public class ActiveByLevelController : Component
{
    private int? _level;

    /// <summary>In seconds. With a delay, <see cref="DisableOnActive"/> doesn't count.</summary>
    public float DelayToUnlock { get; set; }

    /// <summary>For a lock: it shows below the level instead.</summary>
    public bool DisableOnActive { get; set; }

    public string CfgKey { get; set; } = "";

    /// <summary>Has the key of a text with a place for the level.</summary>
    public LocalizationText? TextToLocalize { get; set; }

    /// <summary>Once set by code, it holds over <see cref="CfgKey"/>.</summary>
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
