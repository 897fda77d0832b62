using Embermoor.Engine;

namespace Embermoor.Services.Platform;

/// <summary>Settings for tools that export definitions. The running game doesn't read them.</summary>
public sealed class GeneralSettings : Asset
{
    [Content] private string _configPath = "ExportTool";

    public string ConfigPath => _configPath;
}
