using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>What Windows tells a window and the library does not pass on.</summary>
static unsafe class WindowsMessages
{
    const uint sessionEnds = 0x16, leftButtonGoesDown = 0x201, asksForScaledSize = 0x2E4;
    const int procedure = -4;

    static nint usual;
    static Action? close;
    static bool isClicked;

    /// <param name="whenSessionEnds">Has to do all closing steps: Windows ends the game right after them.</param>
    public static void Hear(Action whenSessionEnds)
    {
        if (!OperatingSystem.IsWindows()) return;

        close = whenSessionEnds;
        delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint> pass = &Pass;
        usual = SetWindowLongPtr((nint)Raylib.GetWindowHandle(), procedure, (nint)pass);
    }

    /// <summary>True once for each click since the last picture. A tap on a touchpad is over before the library looks whether the button is down.</summary>
    public static bool TakeClick()
    {
        bool was = isClicked;
        isClicked = false;
        return was;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    static nint Pass(nint window, uint message, nint first, nint second)
    {
        switch (message)
        {
            case sessionEnds when first != 0:
                close?.Invoke();
                Environment.Exit(0);
                return 0;
            case asksForScaledSize:
                return 0; // on a screen with another scale the window becomes as much larger or smaller; the library would keep its pixels
            case leftButtonGoesDown:
                isClicked = true;
                goto default;
            default:
                return CallWindowProc(usual, window, message, first, second);
        }
    }

    [DllImport("user32.dll", EntryPoint = "SetWindowLongPtrW")]
    static extern nint SetWindowLongPtr(nint window, int what, nint value);

    [DllImport("user32.dll", EntryPoint = "CallWindowProcW")]
    static extern nint CallWindowProc(nint procedure, nint window, uint message, nint first, nint second);
}
