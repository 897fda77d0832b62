using System.Runtime.InteropServices;

namespace Embermoor.Engine;

/// <summary>Linux's sound library prints dozens of lines while it searches for a device that isn't there.</summary>
internal static unsafe class AlsaMessages
{
    /// <summary>The library stays loaded, or it would forget the handler.</summary>
    public static void Silence()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libasound.so.2", out var alsa)
            || !NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out var setHandler))
        {
            return;
        }

        ((delegate* unmanaged<delegate* unmanaged<nint, int, nint, int, nint, void>, int>)setHandler)(&Ignore);
    }

    [UnmanagedCallersOnly]
    private static void Ignore(nint file, int line, nint function, int error, nint format) { }
}
