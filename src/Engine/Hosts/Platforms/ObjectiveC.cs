using System.Runtime.InteropServices;
using unsafe Method = delegate* unmanaged[Cdecl]<nint, nint, nint, nint>;

namespace Embermoor.Engine;

/// <summary>
/// Calls the classes of a Mac's system by their names. The window library has such classes, too, and their methods can be replaced.
/// </summary>
internal static unsafe class ObjectiveC
{
    private const string Library = "/usr/lib/libobjc.dylib";

    public static nint Class(string name) => objc_getClass(name);

    public static bool HasMethod(nint instance, string name) =>
        class_getInstanceMethod(object_getClass(instance), sel_registerName(name)) != 0;

    /// <summary>Calls a method. Returns 0 if there is no receiver.</summary>
    public static nint Send(nint receiver, string message, nint argument = 0) =>
        objc_msgSend(receiver, sel_registerName(message), argument);

    /// <summary>Calls a method that returns a number.</summary>
    public static double Measure(nint receiver, string message) => objc_msgSend_double(receiver, sel_registerName(message));

    public static nint Text(string text) => objc_msgSend_text(Class("NSString"), sel_registerName("stringWithUTF8String:"), text);

    /// <summary>What a class does when it is asked for this. Null if it doesn't know that.</summary>
    public static Method Find(string kind, string name) =>
        class_getInstanceMethod(objc_getClass(kind), sel_registerName(name)) is var method and not 0 ? method_getImplementation(method) : null;

    /// <summary>Lets a class do something else, if it knows the method, and returns what <see cref="Find"/> did before.</summary>
    public static Method Replace(string kind, string name, Method code)
    {
        var former = Find(kind, name);
        // The types count only for an inherited method, which the class then has for itself: it gets an object and returns nothing.
        if (former != null)
            class_replaceMethod(objc_getClass(kind), sel_registerName(name), code, "v@:@");
        return former;
    }

    [DllImport(Library)]
    private static extern nint objc_getClass(string name);

    [DllImport(Library)]
    private static extern nint object_getClass(nint instance);

    [DllImport(Library)]
    private static extern nint sel_registerName(string name);

    [DllImport(Library)]
    private static extern nint class_getInstanceMethod(nint type, nint selector);

    [DllImport(Library)]
    private static extern Method method_getImplementation(nint method);

    [DllImport(Library)]
    private static extern Method class_replaceMethod(nint type, nint selector, Method code, string types);

    [DllImport(Library)]
    private static extern nint objc_msgSend(nint receiver, nint selector, nint argument);

    [DllImport(Library, EntryPoint = "objc_msgSend")]
    private static extern nint objc_msgSend_text(nint receiver, nint selector, string text);

    [DllImport(Library, EntryPoint = "objc_msgSend")]
    private static extern double objc_msgSend_double(nint receiver, nint selector);
}
