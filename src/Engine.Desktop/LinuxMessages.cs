using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>What X11 tells the window and the library does not pass on.</summary>
static unsafe class LinuxMessages
{
    const int keyGoesDown = 2, keyComesUp = 3, buttonGoesDown = 4, buttonComesUp = 5, kinds = 6, sizeOfEvent = 24;
    const uint left = 1;
    const int keys = 256, framesBetweenLooks = 6;

    static readonly delegate* unmanaged[Cdecl]<nint, InputEvent*, void*, int>[] read = new delegate* unmanaged[Cdecl]<nint, InputEvent*, void*, int>[kinds];

    /// <summary>How each key went down that has not come up yet, as far as the window knows.</summary>
    static readonly Dictionary<uint, InputEvent> held = [];

    static int frames;
    static Action? close;

    /// <param name="whenScreenIsGone">Has to save everything without a word to the window: the session has ended, and the game ends right after it.</param>
    public static void Hear(Action whenScreenIsGone)
    {
        close = whenScreenIsGone;
        XSetErrorHandler(&GoOn);
        XSetIOErrorHandler(&End);
        if (X11.Display == 0) return;

        // Every event is read from the line to the screen by a function of its kind. Those for keys and buttons are wrapped.
        for (int kind = keyGoesDown; kind < kinds; kind++) read[kind] = XESetWireToEvent(X11.Display, kind, &Read);
        LeftButton.IsOverheard = true;
    }

    /// <summary>
    /// While the desktop holds the keyboard, for a menu or a picture of the screen, the window keeps its focus and does not hear that a key
    /// comes up. The screen knows which are down, and has told all that it told the window before it answers.
    /// </summary>
    public static void ReleaseLostKeys()
    {
        if (held.Count == 0 || ++frames % framesBetweenLooks != 0) return;

        byte* down = stackalloc byte[keys / 8];
        XQueryKeymap(X11.Display, down);
        nint* told = stackalloc nint[sizeOfEvent];
        foreach (var (key, pressed) in held)
        {
            if ((down[key / 8] >> (int)(key % 8) & 1) != 0) continue;

            held.Remove(key);
            *(InputEvent*)told = pressed with { Kind = keyComesUp };
            XPutBackEvent(X11.Display, told);
        }
    }

    /// <summary>Without it any mistake ends the game, even that of a program that asks for a copied text and is gone when it comes.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int GoOn(nint display, void* mistake) => 0;

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int End(nint display)
    {
        close?.Invoke();
        Environment.Exit(0);
        return 0;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Read(nint display, InputEvent* told, void* line)
    {
        int kind = *(byte*)line & 0x7F, isRead = read[kind](display, told, line);
        if (isRead == 0) return isRead;

        if (kind == keyGoesDown && told->IsSent == 0) held[told->Code] = *told;
        else if (kind == keyComesUp) held.Remove(told->Code);
        else if (kind >= buttonGoesDown && told->Code == left) LeftButton.Turn(new(told->X, told->Y), kind == buttonGoesDown);
        return isRead;
    }

    /// <summary>Of a key or a button. Code is its number.</summary>
    readonly record struct InputEvent(int Kind, nint Serial, int IsSent, nint Display, nint Window, nint Root, nint Child, nint Time,
        int X, int Y, int ScreenX, int ScreenY, uint Held, uint Code);

    [DllImport("libX11.so.6")]
    static extern delegate* unmanaged[Cdecl]<nint, InputEvent*, void*, int> XESetWireToEvent(nint display, int kind,
        delegate* unmanaged[Cdecl]<nint, InputEvent*, void*, int> read);

    [DllImport("libX11.so.6")]
    static extern int XQueryKeymap(nint display, byte* down);

    [DllImport("libX11.so.6")]
    static extern int XPutBackEvent(nint display, void* told);

    [DllImport("libX11.so.6")]
    static extern nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, void*, int> answer);

    [DllImport("libX11.so.6")]
    static extern nint XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> answer);
}
