/*
 * Draws white round-cornered boxes, outlines and shadows onto the sprite sheet when a size is
 * first asked for, and finds them there by key afterwards. No position is kept here, because the
 * sheet can be cleared and old positions are then invalid. FromBox measures how far a pixel is
 * from the outline, and the Make methods and CutRound turn that distance into opacity.
 */
namespace Engine;

/// <summary>White shapes that are stretched and coloured to draw surfaces. All sizes are in pixels.</summary>
sealed class Shapes(SpriteSheet sheet)
{
    SpriteSheet.Sheet White => sheet.TryGet(new("white", 0), out var known) ? known : sheet.Shape(new("white", 0), 4, 4, static (_, _) => 1);

    /// <summary>A white area without an edge.</summary>
    public Rect Inside
    {
        get
        {
            // Leaves out the outermost pixels of the 4 x 4 sprite, so that smoothing cannot mix in
            // the transparent gap around it.
            var uv = White.Uv;
            float pixel = sheet.Pixel;
            return new(uv.X + pixel, uv.Y + pixel, uv.Width - 2 * pixel, uv.Height - 2 * pixel);
        }
    }

    public SpriteSheet.Sheet Fill(int round) => sheet.TryGet(new("fill", round), out var known) ? known : MakeFill(round);

    /// <summary>The thickness is in eighths of a pixel.</summary>
    public SpriteSheet.Sheet Edge(int round, int thick) => sheet.TryGet(new("edge", round, thick), out var known) ? known : MakeEdge(round, thick);

    /// <summary>The area below the panel is left out, so that it does not darken a transparent panel.</summary>
    public SpriteSheet.Sheet Shadow(int round, int blur, int drop) =>
        sheet.TryGet(new("shadow", round, blur, drop), out var known) ? known : MakeShadow(round, blur, drop);

    /// <summary>Makes the corners of a picture transparent.</summary>
    public static void CutRound(SpriteSheet.Area area, int width, int height, int round)
    {
        // With at most half the shorter side, the four corners cannot overlap and thin a pixel
        // twice.
        round = Math.Min(round, Math.Min(width, height) / 2);
        for (int row = 0; row < round; row++)
            for (int column = 0; column < round; column++)
            {
                float cover = Math.Clamp(0.5f - FromBox(column + 0.5f, row + 0.5f, width, height, round), 0, 1);
                foreach (int y in (ReadOnlySpan<int>)[row, height - 1 - row])
                {
                    var pixels = area.Row(y, width);
                    Thin(ref pixels[column], cover);
                    Thin(ref pixels[width - 1 - column], cover);
                }
            }

        // The colour shrinks with the alpha because the sheet holds premultiplied pixels.
        static void Thin(ref Rgba pixel, float cover) =>
            pixel = new((byte)(pixel.R * cover), (byte)(pixel.G * cover), (byte)(pixel.B * cover), (byte)(pixel.A * cover));
    }

    SpriteSheet.Sheet MakeFill(int round)
    {
        // Two corners and two straight pixels: 18 for a radius of 8. A border of round + 1 then
        // cuts between two equal pixels, which can be stretched.
        int size = 2 * round + 2;
        return sheet.Shape(new("fill", round), size, size, (x, y) => 0.5f - FromBox(x, y, size, round));
    }

    SpriteSheet.Sheet MakeEdge(int round, int thick)
    {
        int size = 2 * round + 2;
        return sheet.Shape(new("edge", round, thick), size, size, (x, y) =>
        {
            float distance = FromBox(x, y, size, round);
            // The first factor ends the line outside, the second inside. A thick of 12 gives 1.5
            // pixels, with half opacity at distances 0 and -1.5.
            return Math.Clamp(0.5f - distance, 0, 1) * Math.Clamp(0.5f + distance + thick / 8f, 0, 1);
        });
    }

    SpriteSheet.Sheet MakeShadow(int round, int blur, int drop)
    {
        // The margin is the same on all sides, though only the lower one needs the drop as well.
        int reach = blur + drop, panel = 2 * round + 2, size = panel + 2 * reach;
        return sheet.Shape(new("shadow", round, blur, drop), size, size, (x, y) =>
        {
            float distance = FromBox(x - reach, y - reach - drop, panel, round);
            float hole = Math.Clamp(0.5f + FromBox(x - reach, y - reach, panel, round), 0, 1);
            // Soft receives 0 at half a blur inside the shadow's outline and 1 at a full blur
            // outside.
            float dark = 1 - Numbers.Soft((distance + blur * 0.5f) / (blur * 1.5f));
            return dark * dark * hole;
        });
    }

    static float FromBox(float x, float y, float size, float round) => FromBox(x, y, size, size, round);

    /// <summary>The distance of a point from a rectangle with round corners; negative inside.</summary>
    static float FromBox(float x, float y, float width, float height, float round)
    {
        // Measured from the centre of the nearest corner's arc: with width 18 and round 8, x = 0.5
        // gives 7.5 and the middle gives -1.
        float a = MathF.Abs(x - width / 2) - width / 2 + round, b = MathF.Abs(y - height / 2) - height / 2 + round;
        float outX = MathF.Max(a, 0), outY = MathF.Max(b, 0);
        return MathF.Sqrt(outX * outX + outY * outY) + MathF.Min(MathF.Max(a, b), 0) - round;
    }
}
