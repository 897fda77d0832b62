using Embermoor.UI.Windows;

namespace Embermoor.Modes.Dungeons;

public sealed record DungeonEnterWindowData(string DungeonId, Action? StartDungeonAction) : IWindowData
{
    public string WindowName => "DungeonEnterWindow";
    public WindowType Type => WindowType.DungeonEnter;
    public WindowPriority Priority => WindowPriority.Adventure;
}

/// <param name="Callback">True when the hero is to rise in the dungeon.</param>
public sealed record DungeonRestartWindowData(Action<bool> Callback) : IWindowData
{
    public string WindowName => "DungeonRestartWindow";
    public WindowType Type => WindowType.DungeonRestart;
    public WindowPriority Priority => WindowPriority.Adventure;
}
