using Embermoor.UI.Windows;

namespace Embermoor.Battle.UI.Windows.Visitors;

public sealed record AngelWindowData : IWindowData
{
    public string WindowName => "AngelWindow";
    public WindowType Type => WindowType.Angel;
}

public sealed record DemonWindowData : IWindowData
{
    public string WindowName => "DemonWindow";
    public WindowType Type => WindowType.Demon;
}

public sealed record EngineerWindowData : IWindowData
{
    public string WindowName => "EngineerWindow";
    public WindowType Type => WindowType.Engineer;
}

public sealed record FortuneTellerWindowData : IWindowData
{
    public string WindowName => "FortuneTellerWindow";
    public WindowType Type => WindowType.FortuneTeller;
}
