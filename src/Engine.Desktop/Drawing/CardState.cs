using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// How the card treats what is drawn next. Whoever draws names one of these ways, and none of them depends on what was drawn before. There
/// are few, because without a graphics card every new combination of settings is compiled, and that picture comes late.
/// </summary>
static class CardState
{
    const int showClockwise = 0, showCounterClockwise = 1;

    /// <summary>Hides what lies behind it.</summary>
    /// <param name="isHidden">False if it is seen through whatever stands before it.</param>
    public static void Solid(bool isHidden = true)
    {
        if (isHidden) Rlgl.EnableDepthTest();
        else Rlgl.DisableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>Lets through what lies behind it.</summary>
    public static void Clear(bool isHidden = true)
    {
        if (isHidden) Rlgl.EnableDepthTest();
        else Rlgl.DisableDepthTest();
        Rlgl.DisableDepthMask();
        Blend();
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>The first of two steps in which something becomes transparent as a whole: its depth alone.</summary>
    public static void FadingDepth()
    {
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        Rlgl.ColorMask(false, false, false, false);
    }

    /// <summary>The second step: the colour of what lies in front.</summary>
    public static void FadingColour()
    {
        Rlgl.EnableDepthTest();
        Rlgl.DisableDepthMask();
        Blend();
        Rlgl.ColorMask(true, true, true, false);
    }

    /// <summary>Lies flat over all that is there.</summary>
    public static void Flat()
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Blend();
    }

    /// <summary>Replaces all that is there.</summary>
    public static void Copy()
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableColorBlend();
    }

    public static void ShowBothSides(bool both = true)
    {
        if (both) Rlgl.DisableBackfaceCulling();
        else Rlgl.EnableBackfaceCulling();
    }

    /// <summary>Shows the inner sides instead of the outer ones, as an outline and a mirror need it.</summary>
    public static void TurnInsideOut(bool isTurned = true) => Rlgl.SetCullFace(isTurned ? showCounterClockwise : showClockwise);

    /// <summary>Which parts of a colour are written. On the screen, the alpha stays that of the solid things below.</summary>
    public static void Write(bool colour = true, bool alpha = true) => Rlgl.ColorMask(colour, colour, colour, alpha);

    /// <summary>As the drawing library expects it.</summary>
    public static void Rest()
    {
        Rlgl.DisableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    static void Blend()
    {
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
    }
}
