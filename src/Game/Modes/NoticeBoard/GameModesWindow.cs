using Embermoor.Battle.World.Stage;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.NoticeBoard;

/// <summary>The window with a <see cref="GameModeCard"/> for each game mode, such as the dungeons.</summary>
public sealed class GameModesWindow : FramedWindow<GameModesWindowData>;

public sealed class GameModesWindowTrigger : WindowByPlayerTrigger<GameModesWindowData>;

public sealed record GameModesWindowData : IWindowData
{
    public string WindowName => "GameModesWindow";
    public WindowType Type => WindowType.GameModes;
    public WindowPriority Priority => WindowPriority.Adventure;
}
