using Embermoor.Engine;

namespace Embermoor.Services.Platform;

/// <summary>For tools that export definitions. The running game doesn't read it.</summary>
public sealed class GeneralSettings : Asset
{
    [Content] private string _configPath = "ExportTool";

    public string ConfigPath => _configPath;
}
