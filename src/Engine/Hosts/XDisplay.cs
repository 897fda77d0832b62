using System.Runtime.InteropServices;

namespace Embermoor.Engine;

/// <summary>
/// The X display of a Linux desktop. Opening a window crashes when the display or OpenGL is unavailable, so both are checked first. The
/// connection stays open: a virtual screen restarts when its last client disconnects, and the next window would come too early.
/// </summary>
internal static class XDisplay
{
    public const string Library = "libX11.so.6";
    private const string OpenGl = "libGL.so.1";

    /// <summary>0 before the first check, and where there is no such display.</summary>
    public static nint Connection { get; private set; }

    public static void Check()
    {
        try
        {
            if (Connection == 0)
                Connection = XOpenDisplay(null);
            if (Connection == 0)
                throw new NoDisplayException("There is no display to open a window on.");

            if (!glXQueryExtension(Connection, out _, out _))
                throw new NoDisplayException("The display can't draw with OpenGL.");
        }
        catch (DllNotFoundException error)
        {
            throw new NoDisplayException($"A library is missing to open a window: {(error.Message.Contains(OpenGl) ? OpenGl : Library)}.");
        }
    }

    [DllImport(Library)]
    private static extern nint XOpenDisplay(string? name);

    [DllImport(OpenGl)]
    private static extern bool glXQueryExtension(nint display, out int errors, out int events);
}
