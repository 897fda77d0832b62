using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Battle.World;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Talents.Views;

public sealed record TalentsWindowData : IWindowData
{
    public string WindowName => "TalentsWindow";
    public WindowType Type => WindowType.Talents;
    public WindowPriority Priority => WindowPriority.Encounter;
}

/// <summary>The sage's window: all talents, and the presentation of the one that has just risen.</summary>
public sealed class TalentsScreen : FramedWindow<TalentsWindowData>
{
    [Content(Required = true)] private SceneObject _sheet = null!;
    [Content(Required = true)] private TalentsView _talentsView = null!;
    [Content(Required = true)] private TalentsUpgradeView _upgradeView = null!;

    public override bool IsNeedToPauseGame => false;

    public void ShowResult(TalentType talent)
    {
        _sheet.Active = false;
        _upgradeView.Show(talent);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _talentsView.OnTalentUpdated += ShowResult;
        _upgradeView.Hidden += OnResultClosed;
    }

    protected override void PrepareForShowing()
    {
        base.PrepareForShowing();
        // The game isn't paused, and a key that is still held would make the hero walk away behind the window.
        BattleController.Instance.PlayerController.SetSteerable(false);
    }

    protected override void ProcessHide()
    {
        base.ProcessHide();
        BattleController.Instance.PlayerController.SetSteerable(true);
    }

    protected override void Refresh() => _talentsView.UpdateViews();

    protected override void OnCloseRequested()
    {
        if (!_talentsView.IsRolling)
            HideRequest();
    }

    private void OnResultClosed()
    {
        _sheet.Active = true;
        // After an upgrade of the talent Glory, the player can choose an ability.
        if (WindowData != null && GameCore.Instance.BattleManager.LevelUpSystem.CanGenerate)
            SwitchTo(LevelUpWindowData.Default);
    }
}
