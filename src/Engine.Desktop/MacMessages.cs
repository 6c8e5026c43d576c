/*
 * Puts its own functions in place of methods of the library's Objective-C classes while the game
 * runs. Hear installs them once; after that macOS calls GoDown and ComeUp for the left button,
 * which tell LeftButton and then pass the event on to the usual methods kept in static fields. End
 * runs the closing action when macOS asks whether the program may end.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>What macOS tells the content of the window and the library does not pass on.</summary>
static unsafe class MacMessages
{
    const string objects = "/usr/lib/libobjc.A.dylib";

    static delegate* unmanaged[Cdecl]<nint, nint, nint, void> usualDown, usualUp;
    static Action? close;

    /// <param name="whenSessionEnds">Has to do all closing steps: macOS ends the game right after them.</param>
    public static void Hear(Action whenSessionEnds)
    {
        // A later call only changes the action. Installing again would store GoDown as usualDown,
        // and it would call itself without end.
        bool isHeard = close is not null;
        close = whenSessionEnds;
        if (isHeard) return;
        try
        {
            // The library would answer that the game goes on, and with that stop the machine from shutting down.
            nint program = objc_getClass("GLFWApplicationDelegate");
            nint mayEnd = program == 0 ? 0 : class_getInstanceMethod(program, sel_registerName("applicationShouldTerminate:"));
            if (mayEnd != 0) method_setImplementation(mayEnd, &End);

            nint content = objc_getClass("GLFWContentView");
            if (content == 0) return;

            nint down = class_getInstanceMethod(content, sel_registerName("mouseDown:")), up = class_getInstanceMethod(content, sel_registerName("mouseUp:"));
            // Both are found before either is replaced, so a press is never overheard without its
            // release.
            if (down == 0 || up == 0) return;

            usualDown = method_setImplementation(down, &GoDown);
            usualUp = method_setImplementation(up, &ComeUp);
            LeftButton.IsOverheard = true;
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            Notice.Write($"Very short clicks may get lost: {e.Message}");
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static nint End(nint program, nint message, nint sender)
    {
        const int now = 1;
        close?.Invoke();
        return now;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void GoDown(nint content, nint message, nint told)
    {
        LeftButton.Turn(PlaceOf(told), true);
        // Without this the library itself would not learn of the click.
        usualDown(content, message, told);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void ComeUp(nint content, nint message, nint told)
    {
        LeftButton.Turn(PlaceOf(told), false);
        usualUp(content, message, told);
    }

    /// <summary>The system counts from below.</summary>
    static Vector2 PlaceOf(nint told)
    {
        var place = objc_msgSend(told, sel_registerName("locationInWindow"));
        // In a window 720 high, 700 from below becomes 20 from above.
        return new((float)place.X, Raylib.GetScreenHeight() - (float)place.Y);
    }

    /// <summary>
    /// Has to match the two doubles that locationInWindow returns, in this order.
    /// </summary>
    readonly record struct Place(double X, double Y);

    [DllImport(objects)]
    static extern nint objc_getClass(string name);

    [DllImport(objects)]
    static extern nint sel_registerName(string name);

    [DllImport(objects)]
    static extern nint class_getInstanceMethod(nint kind, nint message);

    [DllImport(objects)]
    static extern delegate* unmanaged[Cdecl]<nint, nint, nint, void> method_setImplementation(nint method, delegate* unmanaged[Cdecl]<nint, nint, nint, void> answer);

    /// <summary>
    /// For methods that return a value. Hear drops the former one, as End does not call it.
    /// </summary>
    [DllImport(objects)]
    static extern nint method_setImplementation(nint method, delegate* unmanaged[Cdecl]<nint, nint, nint, nint> answer);

    /// <summary>
    /// Fits only messages without arguments that answer with two doubles; others need their own
    /// declaration.
    /// </summary>
    [DllImport(objects)]
    static extern Place objc_msgSend(nint to, nint message);
}
