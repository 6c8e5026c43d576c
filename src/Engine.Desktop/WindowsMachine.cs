/*
 * Answers on Windows what the engine asks of its machine, partly through Raylib and partly through
 * direct calls into system libraries. Nothing is kept between calls: each answer is read from the
 * system anew. Overhear and FreePart work on Raylib's window handle, so the window has to exist
 * before they are called.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

sealed unsafe class WindowsMachine : Machine
{
    const int longestName = 85;
    const uint inFront = 0x10000;

    public override void Overhear(Action whenSessionEnds, Action whenScreenIsGone) => WindowsMessages.Hear(whenSessionEnds);

    public override DeskPart FreePart(DeskPart screen, ref int titleBar)
    {
        const int nearest = 2;
        nint window = (nint)Raylib.GetWindowHandle();
        // Windows fills the structure only if Size already holds its length in bytes.
        var info = new ScreenInfo { Size = sizeof(ScreenInfo) };
        GetMonitorInfo(MonitorFromWindow(window, nearest), ref info);
        // Raylib gives the top of the drawing area, Windows that of the outer frame: 131 - 100
        // makes a bar of 31. If the call fails, the caller's value stays.
        if (GetWindowRect(window, out var frame)) titleBar = (int)Raylib.GetWindowPosition().Y - frame.Top;
        return new(info.Free.Left, info.Free.Top, info.Free.Right - info.Free.Left, info.Free.Bottom - info.Free.Top);
    }

    public override nint FindOpenGl(string function) =>
        NativeLibrary.TryLoad("opengl32", out nint gl) && NativeLibrary.TryGetExport(gl, function, out nint found) ? found : 0;

    /// <summary>
    /// The character at index i belongs to the key with scan code firstKey + i, so keys without a
    /// letter still take a place.
    /// </summary>
    public override string ReadKeys() => new([.. KeyPlaces.Select(static (_, i) => Letter(firstKey + i))]);

    /// <summary>The library streams from files only, and here it knows no folder that the machine's old alphabet cannot write. So it looks from inside.</summary>
    public override Music OpenMusic(string file)
    {
        if (!File.Exists(file)) return default;

        string before = Directory.GetCurrentDirectory();
        Directory.SetCurrentDirectory(Path.GetDirectoryName(file)!);
        try
        {
            return base.OpenMusic(Path.GetFileName(file));
        }
        finally
        {
            // The current directory belongs to the whole process, so it is put back even if
            // opening throws.
            Directory.SetCurrentDirectory(before);
        }
    }

    public override string Language
    {
        get
        {
            var letters = new char[longestName];
            int length = GetUserDefaultLocaleName(letters, letters.Length);
            // The length counts the closing zero: "de-DE" gives 6, of which 5 are kept. 0 means
            // failure.
            return length > 0 ? new(letters, 0, length - 1) : "";
        }
    }

    /// <summary>Programs have no console here unless they were built with one.</summary>
    public override void Tell(string title, string text)
    {
        if (GetConsoleWindow() == 0) ShowInWindow(0, text, title, inFront);
        else Notice.Write(text);
    }

    static char Letter(int number)
    {
        const uint toKey = 1, toLetter = 2, isDead = 1u << 31;
        // From scan code to virtual key, then to the letter of the current layout. The top bit
        // marks a dead key, such as an accent.
        uint letter = MapVirtualKey(MapVirtualKey((uint)number, toKey), toLetter);
        return (letter & isDead) != 0 ? '\0' : (char)letter;
    }

    struct Sides
    {
        public int Left, Top, Right, Bottom;
    }

    /// <summary>
    /// Windows writes into this by position, so order and types of the fields must stay.
    /// </summary>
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

    [DllImport("user32.dll", EntryPoint = "MapVirtualKeyW")]
    static extern uint MapVirtualKey(uint code, uint kind);

    [DllImport("kernel32.dll", CharSet = CharSet.Unicode)]
    static extern int GetUserDefaultLocaleName([Out] char[] name, int length);

    [DllImport("kernel32.dll")]
    static extern nint GetConsoleWindow();

    [DllImport("user32.dll", EntryPoint = "MessageBoxW", CharSet = CharSet.Unicode)]
    static extern int ShowInWindow(nint owner, string text, string title, uint kind);
}
