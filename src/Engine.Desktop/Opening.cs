using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Opens the window, hidden at first. Where that is impossible, the player is told why, and the game ends as if he had closed it.</summary>
static unsafe class Opening
{
    const string noOpenGl = """
        The game needs a graphics driver with OpenGL 3.3, and this machine offers none.

        The driver from the maker of the graphics card brings it along. Remote desktops and virtual machines often have none: start the game on the machine itself.
        """;

    const string noWindow = "The game cannot open a window here: there is no screen, or it refuses. On Linux it needs X11 or Xwayland.";

    const string noLibrary = """
        The game cannot load what it draws with. That exists for Intel and AMD processors, and for Macs.

        On Windows for ARM, the game made for other Windows machines runs; its README tells how to make it. On all other machines, copy the whole game once more.
        """;

    static RunningGame? game;
    static string title = "";

    public static void Open(RunningGame toPlay, string name, int width, int height)
    {
        game = toPlay;
        title = name;
        if (!Machine.Now.HasScreen) GiveUp(noWindow);
        try
        {
            Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        }
        catch (Exception e) when (e is DllNotFoundException or BadImageFormatException)
        {
            GiveUp(noLibrary, e.Message.Split(". ")[0]);
        }
        // While the window is minimised the library would wait, whatever else happens: GameWindow.Rest does it instead.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.HiddenWindow | ConfigFlags.AlwaysRunWindow);
        Raylib.SetTraceLogCallback(&Hear);
        Raylib.InitWindow(width, height, title);
        Raylib.SetTraceLogCallback(null);
        if (!Raylib.IsWindowReady()) GiveUp(noWindow);
        game = null;
    }

    /// <summary>The library tells what fails, and then uses the window that it does not have: this is the last moment to say a word.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Hear(int level, sbyte* text, sbyte* details)
    {
        string message = Logging.GetLogMessage((nint)text, (nint)details);
        if (WhyNot(message) is { } reason) GiveUp(reason, message);
        Notice.Write(message);
    }

    /// <summary>What to tell the player, or null if the window opens all the same.</summary>
    internal static string? WhyNot(string message)
    {
        string[] openGl = [" 65542 ", " 65543 ", " 65545 ", " WGL:", " GLX:", " NSGL:"]; // no OpenGL, not this version, no such format; the part that failed
        string[] window = ["Failed to initialize", "Failed to determine"];
        return message.StartsWith("GLFW: Error: ", StringComparison.Ordinal) && openGl.Any(message.Contains) ? noOpenGl
            : window.Any(message.Contains) ? noWindow : null;
    }

    [DoesNotReturn]
    static void GiveUp(string reason, string details = "")
    {
        using (game!.Enter())
        {
            Log.Error($"{reason} {details}");
            App.Quit();
        }
        Notice.Show(title, details == "" ? reason : $"{reason}\n\n({details})");
        Environment.Exit(1);
    }
}
