using System.Diagnostics;
using System.Text;
using Raylib_cs;
using static Engine.Desktop.X11;

namespace Engine.Desktop;

/// <summary>
/// Text that was copied in another program on Linux. That program has to hand it over, and the library would wait for it for ever, and take
/// all of it.
/// </summary>
static unsafe class LinuxClipboard
{
    const double longestWait = 0.5, secondsBetweenLooks = 0.002;

    static nint ownOwner;

    /// <summary>False if the last text was copied in the game: the library knows it, and hands it over to others only.</summary>
    public static bool IsForeign => Display != 0 && Owner is not 0 and var owner && owner != ownOwner;

    static nint Owner => XGetSelectionOwner(Display, Name("CLIPBOARD"));

    /// <summary>Call it when the library has copied something.</summary>
    public static void Own() => ownOwner = Display == 0 ? 0 : Owner;

    /// <summary>The beginning of the text. Nothing if it is no text, or nobody hands it over in time.</summary>
    public static string Read(int mostBytes)
    {
        var waiting = Stopwatch.StartNew();
        nint window = XCreateSimpleWindow(Display, XDefaultRootWindow(Display), 0, 0, 1, 1, 0, 0, 0); // stays: whoever answers late may not bear that it is gone
        string text = Ask("UTF8_STRING") ?? Ask("STRING") ?? "";
        return text.Contains('\0') ? "" : text; // some hand over a picture in place of a text

        string? Ask(string form)
        {
            const int answer = 31;
            nint* told = stackalloc nint[24];
            XConvertSelection(Display, Name("CLIPBOARD"), Name(form), Name("PASTED"), window, 0);
            if (!Await(() => XCheckTypedWindowEvent(Display, window, answer, told) != 0) || Take(out var whole) is not (not 0 and var type)) return null;
            if (type != Name("INCR")) return Decode(whole, type);

            // A long text comes in parts, each when the last one was taken. The end is an empty one.
            List<byte> all = [];
            byte[] part = [];
            while (all.Count < mostBytes && Await(() => (type = Take(out part)) != 0) && part.Length > 0) all.AddRange(part);
            return Decode([.. all], type);
        }

        // Whatever was asked for, old programs hand over the only letters that they know.
        static string Decode(byte[] letters, nint type) => (type == Name("STRING") ? Encoding.Latin1 : Encoding.UTF8).GetString(letters);

        bool Await(Func<bool> happens)
        {
            while (!happens())
            {
                if (waiting.Elapsed.TotalSeconds > longestWait) return false;
                Raylib.WaitTime(secondsBetweenLooks);
            }
            return true;
        }

        nint Take(out byte[] bytes)
        {
            const int anyType = 0, deletes = 1;
            XGetWindowProperty(Display, window, Name("PASTED"), 0, mostBytes / 4, deletes, anyType, out nint type, out int bits, out nint count, out _, out void* values);
            bytes = values != null && bits == 8 ? new ReadOnlySpan<byte>(values, (int)count).ToArray() : [];
            if (values != null) _ = XFree(values);
            return type;
        }
    }

    static nint Name(string name) => XInternAtom(Display, name, 0);
}
