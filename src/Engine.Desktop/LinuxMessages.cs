using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>What X11 tells the window and the library does not pass on.</summary>
static unsafe class LinuxMessages
{
    const int buttonGoesDown = 4, buttonComesUp = 5;
    const uint left = 1;

    static delegate* unmanaged[Cdecl]<nint, ButtonEvent*, void*, int> readDown, readUp;

    static Action? close;

    /// <param name="whenScreenIsGone">Has to save everything without a word to the window: the session has ended, and the game ends right after it.</param>
    public static void Hear(Action whenScreenIsGone)
    {
        if (!OperatingSystem.IsLinux()) return;

        close = whenScreenIsGone;
        XSetErrorHandler(&GoOn);
        XSetIOErrorHandler(&End);
        if (X11.Display == 0) return;

        // Every event is read from the line to the screen by a function of its kind. Those for buttons are wrapped.
        readDown = XESetWireToEvent(X11.Display, buttonGoesDown, &Read);
        readUp = XESetWireToEvent(X11.Display, buttonComesUp, &Read);
        LeftButton.IsOverheard = true;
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
    static int Read(nint display, ButtonEvent* told, void* line)
    {
        bool isDown = (*(byte*)line & 0x7F) == buttonGoesDown;
        int isRead = isDown ? readDown(display, told, line) : readUp(display, told, line);
        if (isRead != 0 && told->Button == left) LeftButton.Turn(new(told->X, told->Y), isDown);
        return isRead;
    }

    readonly record struct ButtonEvent(int Kind, nint Serial, int IsSent, nint Display, nint Window, nint Root, nint Child, nint Time,
        int X, int Y, int ScreenX, int ScreenY, uint Held, uint Button);

    [DllImport("libX11.so.6")]
    static extern delegate* unmanaged[Cdecl]<nint, ButtonEvent*, void*, int> XESetWireToEvent(nint display, int kind,
        delegate* unmanaged[Cdecl]<nint, ButtonEvent*, void*, int> read);

    [DllImport("libX11.so.6")]
    static extern nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, void*, int> answer);

    [DllImport("libX11.so.6")]
    static extern nint XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> answer);
}
