using System.Globalization;
using System.Runtime.CompilerServices;

/// <summary>Tests without a host run in the culture that every host sets, like the game itself.</summary>
internal static class TestCulture
{
    [ModuleInitializer]
    internal static void Set() => CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
}
