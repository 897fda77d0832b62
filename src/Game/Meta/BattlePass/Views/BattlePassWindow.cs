using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.DailyQuests.Views;
using Embermoor.UI.Kit.Counters;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.BattlePass.Views;

public sealed record BattlePassWindowData : IWindowData
{
    public string WindowName => "BattlePassWindow";
    public WindowType Type => WindowType.BattlePass;
}

public sealed class BattlePassWindow : FramedWindow<BattlePassWindowData>
{
    [Content(Required = true)] private BattlePassView _battlePassView = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        RefreshOn<BattlePassFinishedEvent>();
        _battlePassView.OnOpenQuestsClick += () => SwitchTo(new DailyQuestsWindowData());
    }

    protected override void Refresh()
    {
        if (!GameCore.Instance.BattlePassManager.IsActive)
            HideRequest();
    }
}

/// <summary>The HUD's button for the battle pass, with the time that is left. Shown only while a season runs.</summary>
public sealed class ButtonOpenBattlePass : OpenBattleWindowButton<BattlePassWindowData>
{
    [Content(Required = true)] private TimerText _timer = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        GameCore.Instance.EventManager.SubscribeTo<BattlePassStartedEvent>(OnSeasonChanged);
        GameCore.Instance.EventManager.SubscribeTo<BattlePassFinishedEvent>(OnSeasonChanged);
    }

    protected override void OnEnabled() => UpdateView();

    private void OnSeasonChanged<T>(T e) => UpdateView();

    private void UpdateView()
    {
        var pass = GameCore.Instance.BattlePassManager;
        _timer.Set(pass.GetTimeLeft());
        Object.SetHidden(this, !pass.IsActive);
    }
}
