using System.Runtime.InteropServices;
using static Engine.Desktop.X11;

namespace Engine.Desktop;

/// <summary>Asks the X server what the keys write, on a line of its own: the server tells there when the keyboard has changed.</summary>
sealed unsafe class LinuxLayout
{
    const uint usualKeyboard = 0x100, newKeyboard = 1, newSigns = 2;
    const int firstNumber = 8, sizeOfState = 64;

    nint display;

    /// <param name="first">The number of the first key, as the system counts them.</param>
    public string Read(int first, int count)
    {
        // What a line has once read, it keeps.
        if (display != 0 && XPending(display) > 0)
        {
            _ = XCloseDisplay(display);
            display = 0;
        }
        if (display == 0)
        {
            display = XOpenDisplay(0);
            if (display == 0 || XkbSelectEvents(display, usualKeyboard, newKeyboard | newSigns, newKeyboard | newSigns) == 0) return "";
        }
        byte* state = stackalloc byte[sizeOfState];
        if (XkbGetState(display, usualKeyboard, state) != 0) return "";

        int layout = state[0];
        var written = new char[count];
        for (int i = 0; i < count; i++) written[i] = Letter(XkbKeycodeToKeysym(display, (byte)(firstNumber + first + i), layout, 0));
        return new(written);
    }

    /// <summary>0 for a dead key, and for one that writes nothing.</summary>
    static char Letter(nint sign) => xkb_keysym_to_utf32((uint)sign) is <= char.MaxValue and var letter ? (char)letter : '\0';

    [DllImport("libX11.so.6")]
    static extern int XPending(nint display);

    [DllImport("libX11.so.6")]
    static extern int XkbSelectEvents(nint display, uint keyboard, uint which, uint values);

    [DllImport("libX11.so.6")]
    static extern int XkbGetState(nint display, uint keyboard, byte* state);

    [DllImport("libX11.so.6")]
    static extern nint XkbKeycodeToKeysym(nint display, byte key, int layout, int level);

    [DllImport("libxkbcommon.so.0")]
    static extern uint xkb_keysym_to_utf32(uint sign);
}
