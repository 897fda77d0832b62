using Embermoor.Battle.World.Stage;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.NoticeBoard;

/// <summary>One <see cref="GameModeCard"/> for each other way to play.</summary>
public sealed class GameModesWindow : FramedWindow<GameModesWindowData>;

public sealed class GameModesWindowTrigger : WindowByPlayerTrigger<GameModesWindowData>;

public sealed record GameModesWindowData : IWindowData
{
    public string WindowName => "GameModesWindow";
    public WindowType Type => WindowType.GameModes;
    public WindowPriority Priority => WindowPriority.Adventure;
}
