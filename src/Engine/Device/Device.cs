using System.Reflection;

namespace Embermoor.Engine;

/// <summary>What the game can know about the machine it runs on, and the few things it can ask of it.</summary>
public static partial class Device
{
    private static readonly Assembly Application = Assembly.GetEntryAssembly() ?? typeof(Device).Assembly;

    /// <summary>Names the folder of saves, so it never changes.</summary>
    public static string ApplicationName { get; set; } = Application.GetCustomAttribute<AssemblyProductAttribute>()?.Product ?? "Game";
}
