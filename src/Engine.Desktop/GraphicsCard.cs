using System.Runtime.InteropServices;

namespace Engine.Desktop;

enum CardKind { None, Shared, Own }

/// <summary>The type of graphics card, as far as its name reveals it. It is known once the window is open.</summary>
static class GraphicsCard
{
    const uint glRenderer = 0x1F01;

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

    static string Name
    {
        get
        {
            string library = OperatingSystem.IsWindows() ? "opengl32" : OperatingSystem.IsMacOS()
                ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1";
            if (!NativeLibrary.TryLoad(library, out nint gl) || !NativeLibrary.TryGetExport(gl, "glGetString", out nint call)) return "";
            return Marshal.PtrToStringUTF8(Marshal.GetDelegateForFunctionPointer<GetString>(call)(glRenderer)) ?? "";
        }
    }

    delegate nint GetString(uint what);
}
