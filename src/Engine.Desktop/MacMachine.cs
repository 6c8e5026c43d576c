/*
 * Answers for macOS what Machine asks of a system: clicks and the session's end go to MacMessages,
 * key letters to MacLayout, and the rest is done here.
 */
using System.Runtime.InteropServices;

namespace Engine.Desktop;

sealed class MacMachine : Machine
{
    /// <summary>The system does not tell what its menu above and its dock below take.</summary>
    const int menu = 38, dock = 80;

    const int clockWithSleep = 4;

    public override bool HasWindowIcons => false;
    public override bool MeasuresInPixels => false;
    /// <summary>
    /// The index is the key's number, from 0, so blanks must stay: the one at 10 keeps B at 11.
    /// </summary>
    public override string KeyPlaces => "ASDFHGZXCV BQWERYT            ]OU[IP LJ'K;\\,/NM.";
    public override TimeSpan SinceBoot => ReadClock(clockWithSleep) ?? base.SinceBoot;

    public override void Overhear(Action whenSessionEnds, Action whenScreenIsGone) => MacMessages.Hear(whenSessionEnds);
    /// <summary>
    /// A screen at Y 0 with height 1080 gives Y 38 and height 962.
    /// </summary>
    public override DeskPart FreePart(DeskPart screen, ref int titleBar) => screen with { Y = screen.Y + menu, Height = screen.Height - menu - dock };
    public override string ReadKeys() => MacLayout.Read(KeyPlaces.Length);

    public override nint FindOpenGl(string function) =>
        NativeLibrary.TryLoad("/System/Library/Frameworks/OpenGL.framework/OpenGL", out nint gl) && NativeLibrary.TryGetExport(gl, function, out nint found) ? found : 0;

    public override void Tell(string title, string text)
    {
        Notice.Write(text);
        // Title and text are passed as arguments, so quotes in them cannot break the script.
        string[] script = ["on run told", "display alert (item 1 of told) message (item 2 of told)", "end run"];
        if (Notice.IsUnread) Notice.TryProgram("osascript", [.. script.SelectMany(static line => new[] { "-e", line }), title, text]);
    }
}
