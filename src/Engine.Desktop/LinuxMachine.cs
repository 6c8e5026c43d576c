using System.Text.RegularExpressions;

namespace Engine.Desktop;

sealed unsafe partial class LinuxMachine : Machine
{
    const int clockWithSleep = 7;

    readonly LinuxLayout layout = new();

    /// <summary>The library knows no other screens here.</summary>
    public override bool HasScreen => Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 };

    public override TimeSpan SinceBoot => ReadClock(clockWithSleep) ?? base.SinceBoot;
    public override int Thread => LinuxCalls.Current;

    public override void Overhear(Action whenSessionEnds, Action whenScreenIsGone) => LinuxMessages.Hear(whenScreenIsGone);
    public override nint FindOpenGl(string function) => X11.FindOpenGl(function);
    public override string ReadKeys() => layout.Read(firstKey, KeyPlaces.Length);
    public override void ReleaseLostKeys() => LinuxMessages.ReleaseLostKeys();
    public override void Wake(int thread) => LinuxCalls.Wake(thread);

    /// <summary>Window managers write it beside the screen.</summary>
    public override DeskPart FreePart(DeskPart screen, ref int titleBar) =>
        X11.ReadWorkArea() is { } told && told.Common(screen) is { Width: > 0, Height: > 0 } common ? common : screen;

    public override string Paste(int mostBytes) => LinuxClipboard.IsForeign ? LinuxClipboard.Read(mostBytes) : base.Paste(mostBytes);

    public override void Copy(string text)
    {
        base.Copy(text);
        LinuxClipboard.Own();
    }

    /// <summary>Without a device the library would try ways to play that print many errors, or pretend to work.</summary>
    public override bool PrepareSound()
    {
        bool hasSound = Directory.Exists("/dev/snd")
            || Environment.GetEnvironmentVariable("PULSE_SERVER") is not null
            || Environment.GetEnvironmentVariable("ALSA_CONFIG_PATH") is not null
            || Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is { } own && Directory.Exists(Path.Combine(own, "pulse"));
        if (hasSound) LinuxCalls.SilenceSoundErrors();
        return hasSound;
    }

    /// <summary>Each desktop has another program that shows a message.</summary>
    public override void Tell(string title, string text)
    {
        Notice.Write(text);
        if (!Notice.IsUnread || !HasScreen) return;

        _ = Notice.TryProgram("zenity", "--error", "--no-markup", "--title", title, "--text", text)
            || Notice.TryProgram("kdialog", "--title", title, "--error", text)
            || Notice.TryProgram("xmessage", "-center", EndOfLine().Replace(text, "$1\n")); // it breaks no lines
    }

    /// <summary>Where a line of more than 80 letters can be broken.</summary>
    [GeneratedRegex("(?=.{81})(.{1,80}) ")]
    private static partial Regex EndOfLine();
}
