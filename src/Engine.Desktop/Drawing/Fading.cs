using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// The two steps in which something becomes transparent as a whole: first its depth alone, then the colour of what lies in front. They set
/// everything themselves, because without a graphics card every new combination of settings is compiled, and that picture comes late.
/// </summary>
static class Fading
{
    public static void BeginDepth()
    {
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        Rlgl.ColorMask(false, false, false, false);
    }

    public static void BeginColour()
    {
        Rlgl.EnableDepthTest();
        Rlgl.DisableDepthMask();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.ColorMask(true, true, true, false);
    }
}
