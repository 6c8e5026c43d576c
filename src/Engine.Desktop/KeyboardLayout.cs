using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Reads what the keys write in the layout that the player has chosen, and notices when he chooses another one. The library only knows it for
/// itself.
/// </summary>
sealed class KeyboardLayout
{
    /// <summary>The places by their American signs, in the order of the keys' own numbers. A blank is no such place.</summary>
    const string onPc = "QWERTYUIOP[]  ASDFGHJKL;'  \\ZXCVBNM,./", onMac = "ASDFHGZXCV BQWERYT            ]OU[IP LJ'K;\\,/NM.";
    const int firstOnPc = 16;
    const double secondsBetweenLooks = 0.5;

    readonly LinuxLayout? linux = OperatingSystem.IsLinux() ? new() : null;
    string last = "";
    double lookedAt = double.MinValue;

    /// <summary>Call it again and again. It tells the game what has changed.</summary>
    public void Look()
    {
        if (Time.RealSinceStart - lookedAt < secondsBetweenLooks) return;

        lookedAt = Time.RealSinceStart;
        string places = OperatingSystem.IsMacOS() ? onMac : onPc, written = Read(places);
        if (written == last) return;

        last = written;
        Keyboard.Use(from key in places.Zip(written) where Keyboard.KeyWith(key.First) is not null select (Keyboard.KeyWith(key.First)!.Value, key.Second));
    }

    /// <summary>A letter for each place, or 0 where it writes none. Nothing at all if the system does not answer.</summary>
    string Read(string places)
    {
        try
        {
            if (OperatingSystem.IsWindows()) return new([.. places.Select(static (_, i) => OnWindows(firstOnPc + i))]);
            if (OperatingSystem.IsMacOS()) return MacLayout.Read(places.Length);
            return linux?.Read(firstOnPc, places.Length) ?? "";
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            lookedAt = double.MaxValue; // it never will
            return "";
        }
    }

    static char OnWindows(int number)
    {
        const uint toKey = 1, toLetter = 2, isDead = 1u << 31;
        uint letter = MapVirtualKey(MapVirtualKey((uint)number, toKey), toLetter);
        return (letter & isDead) != 0 ? '\0' : (char)letter;
    }

    [DllImport("user32.dll", EntryPoint = "MapVirtualKeyW")]
    static extern uint MapVirtualKey(uint code, uint kind);
}
