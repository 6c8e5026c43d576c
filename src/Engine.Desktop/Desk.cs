using System.Runtime.InteropServices;
using Raylib_cs;
using static Engine.Desktop.X11;

namespace Engine.Desktop;

/// <summary>The screens, and what bars and docks leave free of them.</summary>
static unsafe class Desk
{
    /// <summary>What a title bar takes where the system does not tell; and on macOS the menu above and the dock below.</summary>
    const int titleBar = 38, macMenu = 38, macDock = 80;

    /// <summary>On Linux the scale is what somebody has written into a file.</summary>
    const float nonsense = 10;

    public static IEnumerable<DeskPart> Screens => Enumerable.Range(0, Raylib.GetMonitorCount()).Select(Screen);

    /// <summary>How much larger than usual everything is shown. On macOS a window is measured in points, which grow by themselves.</summary>
    public static float Scale => !OperatingSystem.IsMacOS() && Raylib.GetWindowScaleDPI().X is > 1 and < nonsense and var told ? told : 1;

    /// <summary>The room for the content of the window on its screen, below its title bar.</summary>
    public static DeskPart FreeArea
    {
        get
        {
            var screen = Screen(Raylib.GetCurrentMonitor());
            int title = (int)(titleBar * Scale);
            var free = OperatingSystem.IsWindows() ? FreeOnWindows(ref title)
                : OperatingSystem.IsMacOS() ? screen with { Y = screen.Y + macMenu, Height = screen.Height - macMenu - macDock }
                : FreeOnLinux() is { } told && told.Common(screen) is { Width: > 0, Height: > 0 } common ? common : screen;
            return free with { Y = free.Y + title, Height = free.Height - title };
        }
    }

    static DeskPart Screen(int number)
    {
        var corner = Raylib.GetMonitorPosition(number);
        return new((int)corner.X, (int)corner.Y, Raylib.GetMonitorWidth(number), Raylib.GetMonitorHeight(number));
    }

    static DeskPart FreeOnWindows(ref int title)
    {
        const int nearest = 2;
        nint window = (nint)Raylib.GetWindowHandle();
        var screen = new ScreenInfo { Size = sizeof(ScreenInfo) };
        GetMonitorInfo(MonitorFromWindow(window, nearest), ref screen);
        if (GetWindowRect(window, out var frame)) title = (int)Raylib.GetWindowPosition().Y - frame.Top;
        return new(screen.Free.Left, screen.Free.Top, screen.Free.Right - screen.Free.Left, screen.Free.Bottom - screen.Free.Top);
    }

    /// <summary>Window managers write it beside the screen. Null without one.</summary>
    static DeskPart? FreeOnLinux()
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

    struct Sides
    {
        public int Left, Top, Right, Bottom;
    }

    struct ScreenInfo
    {
        public int Size;
        public Sides Whole, Free;
        public uint Kind;
    }

    [DllImport("user32.dll")]
    static extern nint MonitorFromWindow(nint window, int otherwise);

    [DllImport("user32.dll", EntryPoint = "GetMonitorInfoW")]
    static extern int GetMonitorInfo(nint screen, ref ScreenInfo info);

    [DllImport("user32.dll")]
    static extern bool GetWindowRect(nint window, out Sides sides);
}

/// <summary>A part of the desktop in the system's own units, from the top left. That of a window is without its frame.</summary>
readonly record struct DeskPart(int X, int Y, int Width, int Height)
{
    public bool Holds(int x, int y) => x >= X && y >= Y && x < X + Width && y < Y + Height;

    /// <summary>Smaller if it must be, and moved no further than necessary.</summary>
    public DeskPart Within(DeskPart free)
    {
        int width = Math.Min(Width, free.Width), height = Math.Min(Height, free.Height);
        return new(Math.Clamp(X, free.X, free.X + free.Width - width), Math.Clamp(Y, free.Y, free.Y + free.Height - height), width, height);
    }

    public DeskPart InMiddleOf(DeskPart free) => this with { X = free.X + (free.Width - Width) / 2, Y = free.Y + (free.Height - Height) / 2 };

    public DeskPart Common(DeskPart other)
    {
        int x = Math.Max(X, other.X), y = Math.Max(Y, other.Y);
        return new(x, y, Math.Min(X + Width, other.X + other.Width) - x, Math.Min(Y + Height, other.Y + other.Height) - y);
    }
}
