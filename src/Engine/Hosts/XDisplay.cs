using System.Runtime.InteropServices;

namespace Embermoor.Engine;

/// <summary>
/// The display of a Linux desktop. Opening a window crashes the program when the display or OpenGL doesn't answer, so both are asked first.
/// The connection stays open: a virtual screen starts anew when its last visitor leaves, and the next window would come too early.
/// </summary>
internal static class XDisplay
{
    private const string X = "libX11.so.6", OpenGl = "libGL.so.1";

    private static nint _display;

    public static void Check()
    {
        try
        {
            if (_display == 0)
                _display = XOpenDisplay(null);
            if (_display == 0)
                throw new NoDisplayException("There is no display to open a window on.");
            if (!glXQueryExtension(_display, out _, out _))
                throw new NoDisplayException("The display can't draw with OpenGL.");
        }
        catch (DllNotFoundException error)
        {
            throw new NoDisplayException($"A library is missing to open a window: {(error.Message.Contains(OpenGl) ? OpenGl : X)}.");
        }
    }

    [DllImport(X)]
    private static extern nint XOpenDisplay(string? name);

    [DllImport(OpenGl)]
    private static extern bool glXQueryExtension(nint display, out int errors, out int events);
}
