using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.DailyRewards.Views;

/// <summary>The button that opens the login rewards: the start calendar until it is over, then the weekly one.</summary>
public sealed class DailyRewardsButton : OpenBattleWindowButton
{
    [Content(Required = true)] private Image _icon = null!;
    [Content(Required = true)] private VectorImage _startIcon = null!;
    [Content(Required = true)] private VectorImage _regularIcon = null!;

    protected override IWindowData WindowData =>
        Start.StartRewardsAreOver ? DailyRewardsRegularWindowData.Default : DailyRewardsStartWindowData.Default;

    private static DailyRewardsStartManager Start => GameCore.Instance.DailyRewardsStartManager;

    protected override void OnCreated()
    {
        base.OnCreated();
        GameCore.Instance.EventManager.SubscribeTo<DailyRewardsNewDayEvent>(OnNewDay);
        UpdateView();
    }

    private void OnNewDay(DailyRewardsNewDayEvent e) => UpdateView();

    private void UpdateView()
    {
        _icon.Picture = Start.StartRewardsAreOver ? _regularIcon : _startIcon;
        Object.SetHidden(this, !Start.StartRewardsAreOver && !Start.IsWindowAvailable);
    }
}
