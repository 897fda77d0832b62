using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Meta.DailyRewards.Views;

/// <summary>The login tab of the progress window: the first week, and after it the weekly calendar.</summary>
public sealed class DailyRewardsPage : Component
{
    [Content(Required = true)] private SceneObject _start = null!;
    [Content(Required = true)] private SceneObject _regular = null!;

    protected override void OnCreated() => GameCore.Instance.EventManager.SubscribeTo<DailyRewardsNewDayEvent>(OnNewDay);

    protected override void OnEnabled() => ShowCurrentCalendar();

    private void OnNewDay(DailyRewardsNewDayEvent e) => ShowCurrentCalendar();

    private void ShowCurrentCalendar()
    {
        var isOver = GameCore.Instance.DailyRewardsStartManager.StartRewardsAreOver;
        (_start.Active, _regular.Active) = (!isOver, isOver);
    }
}
