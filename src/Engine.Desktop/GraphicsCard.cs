using System.Runtime.InteropServices;

namespace Engine.Desktop;

enum CardKind { None, Shared, Own }

/// <summary>The type of graphics card, as far as its name reveals it. It is known once the window is open.</summary>
static class GraphicsCard
{
    const uint glRenderer = 0x1F01;

    /// <summary>
    /// Lets the other processors draw what they were given so far, while this one prepares the rest of the picture. Null with a graphics
    /// card, which begins by itself.
    /// </summary>
    public static Action? BeginEarly => Kind == CardKind.None && Function<Flush>("glFlush") is { } flush ? flush.Invoke : null;

    public static CardKind Kind
    {
        get
        {
            string name = Name;
            if (Has("llvmpipe", "softpipe", "swrast", "SwiftShader", "GDI Generic", "Basic Render")) return CardKind.None;
            return Has("Intel", "Radeon Graphics", "Mali", "Adreno", "VideoCore") ? CardKind.Shared : CardKind.Own;

            bool Has(params ReadOnlySpan<string> words)
            {
                foreach (string word in words)
                    if (name.Contains(word, StringComparison.OrdinalIgnoreCase)) return true;
                return false;
            }
        }
    }

    /// <summary>As its driver calls it.</summary>
    public static string Name => Function<GetString>("glGetString") is { } get ? Marshal.PtrToStringUTF8(get(glRenderer)) ?? "" : "";

    /// <summary>A function that the drawing library does not pass on.</summary>
    static T? Function<T>(string name) where T : Delegate
    {
        nint call = Machine.Now.FindOpenGl(name);
        return call == 0 ? null : Marshal.GetDelegateForFunctionPointer<T>(call);
    }

    delegate nint GetString(uint what);
    delegate void Flush();
}
