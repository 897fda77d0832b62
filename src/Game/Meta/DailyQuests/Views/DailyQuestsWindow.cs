using Embermoor.UI.Windows;

namespace Embermoor.Meta.DailyQuests.Views;

public sealed record DailyQuestsWindowData : IWindowData
{
    public string WindowName => "DailyQuestsWindow";
    public WindowType Type => WindowType.DailyQuests;
}

public sealed class DailyQuestsWindow : FramedWindow<DailyQuestsWindowData>;

public sealed class DailyQuestsButton : OpenBattleWindowButton<DailyQuestsWindowData>;
