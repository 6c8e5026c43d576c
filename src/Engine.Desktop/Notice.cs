using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Tells the player something before the game has a window, or when it has lost it.</summary>
public static class Notice
{
    /// <summary>Programs for Windows have no console unless they were built with one. There it comes in a window of its own.</summary>
    public static void Show(string title, string text)
    {
        if (OperatingSystem.IsWindows() && GetConsoleWindow() == 0) ShowInWindow(0, text, title, inFront);
        else Write(text);
    }

    /// <summary>For whoever has started the game in a terminal. If that leads to a full disk, nobody hears it.</summary>
    internal static void Write(string text)
    {
        try
        {
            Console.Error.WriteLine(text);
        }
        catch (IOException) { }
    }

    const uint inFront = 0x10000;

    [DllImport("kernel32.dll")]
    static extern nint GetConsoleWindow();

    [DllImport("user32.dll", EntryPoint = "MessageBoxW", CharSet = CharSet.Unicode)]
    static extern int ShowInWindow(nint owner, string text, string title, uint kind);
}
