using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// The two steps in which something becomes transparent as a whole: first its depth alone, then the colour of what lies in front.
/// </summary>
static class Fading
{
    public static void BeginDepth()
    {
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.ColorMask(false, false, false, false);
    }

    public static void BeginColour()
    {
        Rlgl.DisableDepthMask();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.ColorMask(true, true, true, false);
    }
}
