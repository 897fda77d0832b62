using System.ComponentModel;
using System.Diagnostics;
using System.Reflection;

namespace Harness;

/// <summary>Lets a program draw on a Linux machine without a display: it starts itself again under a virtual one.</summary>
public static class VirtualScreen
{
    public static bool IsNeeded => OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"));

    public static int Run(string[] args)
    {
        try
        {
            using var again = Process.Start(
                "xvfb-run", ["-a", "-s", "-screen 0 1280x720x24", "dotnet", Assembly.GetEntryAssembly()!.Location, .. args]);
            again.WaitForExit();
            return again.ExitCode;
        }
        catch (Win32Exception)
        {
            throw new NoDisplayException("There is no display, and no virtual one: install xvfb.");
        }
    }
}
