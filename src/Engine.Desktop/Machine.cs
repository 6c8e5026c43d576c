using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>What the operating system does in its own way, and the library does not make alike. Nobody else asks which system it is.</summary>
abstract unsafe class Machine
{
    /// <summary>The number of the first key in <see cref="KeyPlaces"/>, as all but macOS count them.</summary>
    protected const int firstKey = 16;

    public static Machine Now { get; } = OperatingSystem.IsWindows() ? new WindowsMachine() : OperatingSystem.IsMacOS() ? new MacMachine() : new LinuxMachine();

    /// <summary>Overhears what the system tells the window and the library does not pass on, such as very short clicks.</summary>
    /// <param name="whenSessionEnds">Has to do all closing steps: the system may end the game right after them.</param>
    /// <param name="whenScreenIsGone">Has to save everything without a word to the window.</param>
    public abstract void Overhear(Action whenSessionEnds, Action whenScreenIsGone);

    public virtual bool HasScreen => true;
    public virtual bool HasWindowIcons => true;

    /// <summary>False if a window is measured in points, which grow by themselves.</summary>
    public virtual bool MeasuresInPixels => true;

    /// <summary>What bars and docks leave free of the window's screen.</summary>
    /// <param name="titleBar">Its height as it usually is. Changed where the system knows better.</param>
    public abstract DeskPart FreePart(DeskPart screen, ref int titleBar);

    /// <summary>A function of OpenGL. 0 if it is not found.</summary>
    public abstract nint FindOpenGl(string function);

    /// <summary>The places of the keys by their American signs, in the order of the keys' own numbers. A blank is no such place.</summary>
    public virtual string KeyPlaces => "QWERTYUIOP[]  ASDFGHJKL;'  \\ZXCVBNM,./";

    /// <summary>What each of these keys writes, or 0 if that is nothing. Nothing at all if the system does not answer.</summary>
    public abstract string ReadKeys();

    /// <summary>Tells the window of keys that came up without its knowledge. Call it in each frame.</summary>
    public virtual void ReleaseLostKeys() { }

    /// <summary>The beginning of the copied text. Nothing if there is none.</summary>
    public virtual string Paste(int mostBytes)
    {
        var text = MemoryMarshal.CreateReadOnlySpanFromNullTerminated((byte*)Raylib.GetClipboardText());
        return Encoding.UTF8.GetString(text[..Math.Min(text.Length, mostBytes)]);
    }

    public virtual void Copy(string text) => Raylib.SetClipboardText(text);

    /// <summary>Call it before the library looks for speakers. False if there are none for sure.</summary>
    public virtual bool PrepareSound() => true;

    public virtual Music OpenMusic(string file) => Raylib.LoadMusicStream(file);

    /// <summary>The thread that runs this, for <see cref="Wake"/>. 0 where it is not known.</summary>
    public virtual int Thread => 0;

    /// <summary>Lets a thread look up that waits for the system.</summary>
    public virtual void Wake(int thread) { }

    /// <summary>Includes sleep.</summary>
    public virtual TimeSpan SinceBoot => Stopwatch.GetElapsedTime(0);

    /// <summary>Begins with two letters, such as "de_AT". Nothing if the player has not chosen one.</summary>
    public virtual string Language =>
        new[] { "LC_ALL", "LC_MESSAGES", "LANG" }.Select(Environment.GetEnvironmentVariable).FirstOrDefault(static set => set is { Length: > 0 }) ?? "";

    /// <summary>Tells the player something without the game's window.</summary>
    public abstract void Tell(string title, string text);

    /// <summary>Where the usual counter stops while the machine sleeps, another one counts on.</summary>
    protected static TimeSpan? ReadClock(int clock) =>
        ReadClock(clock, out var time) == 0 ? TimeSpan.FromSeconds(time.Seconds) + TimeSpan.FromMicroseconds(time.Nanoseconds / 1000) : null;

    readonly record struct ClockTime(nint Seconds, nint Nanoseconds);

    [DllImport("libc", EntryPoint = "clock_gettime")]
    static extern int ReadClock(int clock, out ClockTime time);
}
