using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// What the window shows, in pixels. Some systems measure windows and pointers in points of several pixels, and the library tells the scale
/// of the screen, which is something else again.
/// </summary>
static unsafe class Surface
{
    public static int Width => Raylib.GetRenderWidth();
    public static int Height => Raylib.GetRenderHeight();

    /// <summary>The pixel for a place that the library tells, counted from below.</summary>
    public static Vector2 Pixel(Vector2 place) =>
        ToPixels(place, new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()), new(Width, Height));

    internal static Vector2 ToPixels(Vector2 place, Vector2 window, Vector2 surface) =>
        window.X <= 0 || window.Y <= 0 ? place : new(place.X * surface.X / window.X, surface.Y - place.Y * surface.Y / window.Y);

    public static void Fill(Colour colour)
    {
        const int most = 255;
        Rlgl.ClearColor((byte)(colour.R * most), (byte)(colour.G * most), (byte)(colour.B * most), most);
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>Copies what was drawn last. The caller has to unload the image.</summary>
    public static Image Read() => new()
    {
        Data = Rlgl.ReadScreenPixels(Width, Height),
        Width = Width,
        Height = Height,
        Mipmaps = 1,
        Format = PixelFormat.UncompressedR8G8B8A8,
    };
}
