using Embermoor.UI.Windows;

namespace Embermoor.Battle.UI.Windows.Visitors;

public sealed record AngelWindowData : IWindowData
{
    public string WindowName => "AngelWindow";
    public WindowType Type => WindowType.Angel;
    public WindowPriority Priority => WindowPriority.Encounter;
}

public sealed record DemonWindowData : IWindowData
{
    public string WindowName => "DemonWindow";
    public WindowType Type => WindowType.Demon;
    public WindowPriority Priority => WindowPriority.Encounter;
}

public sealed record EngineerWindowData : IWindowData
{
    public string WindowName => "EngineerWindow";
    public WindowType Type => WindowType.Engineer;
    public WindowPriority Priority => WindowPriority.Encounter;
}

public sealed record FortuneTellerWindowData : IWindowData
{
    public string WindowName => "FortuneTellerWindow";
    public WindowType Type => WindowType.FortuneTeller;
    public WindowPriority Priority => WindowPriority.Encounter;
}
