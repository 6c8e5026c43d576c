using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The screens, and what bars and docks leave free of them.</summary>
static class Desk
{
    /// <summary>What a title bar takes where the system does not tell.</summary>
    const int titleBar = 38;

    /// <summary>On Linux the scale is what somebody has written into a file.</summary>
    const float nonsense = 10;

    public static IEnumerable<DeskPart> Screens => Enumerable.Range(0, Raylib.GetMonitorCount()).Select(Screen);

    /// <summary>How much larger than usual everything is shown.</summary>
    public static float Scale => Machine.Now.MeasuresInPixels && Raylib.GetWindowScaleDPI().X is > 1 and < nonsense and var told ? told : 1;

    /// <summary>The room for the content of the window on its screen, below its title bar.</summary>
    public static DeskPart FreeArea
    {
        get
        {
            var screen = Screen(Raylib.GetCurrentMonitor());
            int title = (int)(titleBar * Scale);
            var free = Machine.Now.FreePart(screen, ref title);
            return free with { Y = free.Y + title, Height = free.Height - title };
        }
    }

    static DeskPart Screen(int number)
    {
        var corner = Raylib.GetMonitorPosition(number);
        return new((int)corner.X, (int)corner.Y, Raylib.GetMonitorWidth(number), Raylib.GetMonitorHeight(number));
    }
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
