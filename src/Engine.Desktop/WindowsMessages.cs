using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>What Windows tells a window and the library does not pass on.</summary>
static unsafe class WindowsMessages
{
    const uint sessionEnds = 0x16, leftButtonGoesDown = 0x201, leftButtonComesUp = 0x202, asksForScaledSize = 0x2E4;
    const int procedure = -4;

    static nint usual;
    static Action? close;

    /// <param name="whenSessionEnds">Has to do all closing steps: Windows ends the game right after them.</param>
    public static void Hear(Action whenSessionEnds)
    {
        close = whenSessionEnds;
        delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint> pass = &Pass;
        usual = SetWindowLongPtr((nint)Raylib.GetWindowHandle(), procedure, (nint)pass);
        LeftButton.IsOverheard = usual != 0;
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
            case leftButtonGoesDown or leftButtonComesUp:
                LeftButton.Turn(new((short)second, (short)(second >> 16)), message == leftButtonGoesDown);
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
