using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Asks macOS what the keys write. Who writes in another script has a layout with Latin letters as well: that one is asked.</summary>
static unsafe class MacLayout
{
    const string carbon = "/System/Library/Frameworks/Carbon.framework/Carbon";
    const ushort shownOnKeys = 3;
    const uint noDeadKeys = 1;
    const int longest = 4;

    /// <summary>A letter for each of the first keys, in the order of their numbers, or 0 where it writes none or several.</summary>
    public static string Read(int count)
    {
        nint source = TISCopyCurrentASCIICapableKeyboardLayoutInputSource();
        if (source == 0) return "";
        try
        {
            nint name = *(nint*)NativeLibrary.GetExport(NativeLibrary.Load(carbon), "kTISPropertyUnicodeKeyLayoutData");
            nint data = TISGetInputSourceProperty(source, name);
            if (data == 0) return "";

            var written = new char[count];
            char* letters = stackalloc char[longest];
            for (int i = 0; i < count; i++)
            {
                uint dead = 0;
                bool isKnown = UCKeyTranslate(CFDataGetBytePtr(data), (ushort)i, shownOnKeys, 0, LMGetKbdType(), noDeadKeys, ref dead, longest, out nuint length, letters) == 0;
                if (isKnown && length == 1) written[i] = letters[0];
            }
            return new(written);
        }
        finally
        {
            CFRelease(source);
        }
    }

    [DllImport(carbon)]
    static extern nint TISCopyCurrentASCIICapableKeyboardLayoutInputSource();

    [DllImport(carbon)]
    static extern nint TISGetInputSourceProperty(nint source, nint name);

    [DllImport(carbon)]
    static extern byte LMGetKbdType();

    [DllImport(carbon)]
    static extern int UCKeyTranslate(nint layout, ushort key, ushort action, uint modifiers, uint keyboard, uint options, ref uint dead, nuint room, out nuint length, char* letters);

    [DllImport(carbon)]
    static extern nint CFDataGetBytePtr(nint data);

    [DllImport(carbon)]
    static extern void CFRelease(nint thing);
}
