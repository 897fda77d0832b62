using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Talents.Views;

public sealed record TalentsWindowData : IWindowData
{
    public string WindowName => "TalentsWindow";
    public WindowType Type => WindowType.Talents;
}

/// <summary>The sage's window: all talents, and the presentation of the one that has just risen.</summary>
public sealed class TalentsScreen : FramedWindow<TalentsWindowData>
{
    [Content(Required = true)] private TalentsView _talentsView = null!;
    [Content(Required = true)] private TalentsUpgradeView _upgradeView = null!;

    public override bool IsNeedToPauseGame => false;

    protected override void OnCreated()
    {
        base.OnCreated();
        _talentsView.OnTalentUpdated += _upgradeView.Show;
        _upgradeView.Hidden += OfferOwedAbility;
    }

    protected override void Refresh() => _talentsView.UpdateViews();

    protected override void OnCloseRequested()
    {
        if (!_talentsView.IsRolling)
            HideRequest();
    }

    /// <summary>That of Glory.</summary>
    private void OfferOwedAbility()
    {
        if (WindowData != null && GameCore.Instance.BattleManager.LevelUpSystem.CanGenerate)
            SwitchTo(LevelUpWindowData.Default);
    }
}
