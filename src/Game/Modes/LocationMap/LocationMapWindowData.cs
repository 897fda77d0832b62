using Embermoor.UI.Windows;

namespace Embermoor.Modes.LocationMap;

public sealed record LocationMapWindowData : IWindowData
{
    public string WindowName => "LocationMapWindow";
    public WindowType Type => WindowType.LocationMap;
    public WindowPriority Priority => WindowPriority.Adventure;
}
