using System.Runtime.InteropServices;
using System.Text;

namespace Engine.Desktop;

/// <summary>What the library does not pass on of the line to the screen on Linux.</summary>
static unsafe class X11
{
    const string library = "libX11.so.6";

    /// <summary>The library's own line, on which it also draws. 0 where it isn't known.</summary>
    public static nint Display => OfDrawing("glXGetCurrentDisplay") is not 0 and var current ? ((delegate* unmanaged<nint>)current)() : 0;

    /// <summary>Where OpenGL has this function. 0 if it is not found.</summary>
    public static nint FindOpenGl(string function)
    {
        nint find = OfDrawing("glXGetProcAddressARB");
        if (find == 0) return 0;
        fixed (byte* name = Encoding.ASCII.GetBytes(function + '\0')) return ((delegate* unmanaged<byte*, nint>)find)(name);
    }

    /// <summary>What window managers leave free of all screens. Null without one.</summary>
    public static DeskPart? ReadWorkArea()
    {
        const nint anyType = 0;
        nint display = XOpenDisplay(0);
        if (display == 0) return null;

        void* values = null;
        try
        {
            XGetWindowProperty(display, XDefaultRootWindow(display), XInternAtom(display, "_NET_WORKAREA", 0), 0, 4, 0, anyType,
                out _, out int bits, out nint count, out _, out values);
            nint* sides = (nint*)values;
            return sides is null || bits != 32 || count < 4 ? null : new((int)sides[0], (int)sides[1], (int)sides[2], (int)sides[3]);
        }
        finally
        {
            if (values is not null) _ = XFree(values);
            _ = XCloseDisplay(display);
        }
    }

    /// <summary>Some systems have only one of the two. The library asks in the same order.</summary>
    static nint OfDrawing(string function) =>
        LinuxCalls.Find("libGLX.so.0", function) is not 0 and var found ? found : LinuxCalls.Find("libGL.so.1", function);

    [DllImport(library)]
    public static extern nint XOpenDisplay(nint name);

    [DllImport(library)]
    public static extern int XCloseDisplay(nint display);

    [DllImport(library)]
    public static extern nint XDefaultRootWindow(nint display);

    [DllImport(library)]
    public static extern nint XInternAtom(nint display, string name, int onlyIfThere);

    [DllImport(library)]
    public static extern int XGetWindowProperty(nint display, nint window, nint name, nint from, nint length, int deletes, nint type,
        out nint actualType, out int bits, out nint count, out nint left, out void* values);

    [DllImport(library)]
    public static extern int XFree(void* values);

    [DllImport(library)]
    public static extern nint XCreateSimpleWindow(nint display, nint parent, int x, int y, uint width, uint height, uint border, nint borderColour, nint colour);

    [DllImport(library)]
    public static extern int XCheckTypedWindowEvent(nint display, nint window, int kind, nint* told);

    [DllImport(library)]
    public static extern nint XGetSelectionOwner(nint display, nint selection);

    [DllImport(library)]
    public static extern int XConvertSelection(nint display, nint selection, nint form, nint property, nint window, nint time);
}
