using Embermoor.UI.Windows;

namespace Embermoor.Meta.Ending;

public sealed record EndingWindowData : IWindowData
{
    public string WindowName => "EndingWindow";
    public WindowType Type => WindowType.Ending;
    public WindowPriority Priority => WindowPriority.Run;
}

/// <summary>The window after the last boss, in which the guide tells the player that the game is won and what is left to do.</summary>
public sealed class EndingWindow : FramedWindow<EndingWindowData>;
