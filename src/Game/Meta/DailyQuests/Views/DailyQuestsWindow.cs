using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.BattlePass.Views;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.DailyQuests.Views;

public sealed record DailyQuestsWindowData : IWindowData
{
    public string WindowName => "DailyQuestsWindow";
    public WindowType Type => WindowType.DailyQuests;
}

public sealed class DailyQuestsWindow : FramedWindow<DailyQuestsWindowData>
{
    [Content(Required = true)] private DailyQuestsViewController _viewController = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        _viewController.UnlockBattlePassRequest += ShowBattlePass;
    }

    private void ShowBattlePass()
    {
        if (GameCore.Instance.BattlePassManager.IsActive)
            SwitchTo(new BattlePassWindowData());
    }
}

public sealed class DailyQuestsButton : OpenBattleWindowButton<DailyQuestsWindowData>;
