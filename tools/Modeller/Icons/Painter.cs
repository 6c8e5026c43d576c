/*
 * Turns a drawing into pixels in one of two styles, layer by layer from back to front. Canvas
 * supplies the distances, and its Cover turns them into soft edges. Colours are kept multiplied by
 * their opacity, so a layer goes over those below with a plain weighted sum.
 */
namespace Modeller.Icons;

/// <summary>Paints drawings in the one style that makes all pictures of the interface match.</summary>
sealed class Painter(Inks inks)
{
    readonly Vector3 ink = inks["ink"];

    /// <summary>In its own colours, with a dark outline, light from the top left and shade at the bottom right.</summary>
    public Picture Sticker(Drawing drawing, int width, int height)
    {
        const float outline = 2.6f, rim = 1.3f;
        var canvas = new Canvas(drawing, width, height);
        float[] whole = canvas.Union();
        // The outline lies under everything: the union of the ordinary layers, grown by 2.6 units.
        Vector4[] seen = [.. whole.Select(distance => new Vector4(ink, 1) * canvas.Cover(distance - outline))];

        var shape = new float[width * height];
        foreach (var layer in drawing.Layers)
        {
            float[] distances = canvas.Distances(layer);
            // Inside layers are clipped to the latest ordinary layer, so one of those has to come
            // first.
            if (!layer.Inside) shape = distances;
            for (int y = 0; y < height; y++)
                for (int x = 0; x < width; x++)
                {
                    int i = y * width + x;
                    float cover = canvas.Cover(distances[i]), alpha = layer.Inside ? cover * canvas.Cover(shape[i]) : cover;
                    // Comes before the layer's own colour, so that the dark rim stays only on what
                    // is below.
                    if (!layer.Inside) seen[i] = Rimmed(seen[i], canvas.Cover(distances[i] - rim));
                    if (alpha > 0) seen[i] = seen[i] * (1 - alpha) + new Vector4(Lit(canvas, layer, distances, x, y), 1) * alpha;
                }
        }
        return Pixels.Paint(width, height, (x, y) => seen[y * width + x]);
    }

    /// <summary>Darkens what is below a new layer around its edge.</summary>
    Vector4 Rimmed(Vector4 below, float nearness) =>
        below.W == 0 ? below : Vector4.Lerp(below, new Vector4(ink, 1) * below.W, .6f * nearness);

    static Vector3 Lit(Canvas canvas, Layer layer, float[] distances, int x, int y)
    {
        // The .01 keeps a layer without height from dividing by zero.
        float down = Math.Clamp((canvas.Place(x, y).Y - layer.Top) / (layer.Bottom - layer.Top + .01f), 0, 1);
        var colour = Vector3.Lerp(Shade.Lighter(layer.Colour, .10f), Shade.Darker(layer.Colour, .10f), down);
        if (layer.Inside) return colour;

        // Looks down and to the right: if that point is outside the shape, the pixel is near the
        // lower right edge and darkens. The next line looks up and to the left for light, which
        // wins where both apply.
        float shade = canvas.Cover(canvas.Near(distances, x, y, new Vector2(1.7f, 2.8f)));
        float light = canvas.Cover(canvas.Near(distances, x, y, new Vector2(-1.5f, -2.1f)));
        return Vector3.Lerp(Shade.Lighter(layer.Colour, .42f), Vector3.Lerp(Shade.Darker(layer.Colour, .26f), colour, shade), light);
    }

    /// <summary>A sign in one colour: with gaps between the layers, and half transparent inside.</summary>
    public static Picture Sign(Drawing drawing, int width, int height)
    {
        var canvas = new Canvas(drawing, width, height);
        var alpha = new float[width * height];
        // Until the first ordinary layer alpha is all zero, so an inside layer there changes
        // nothing.
        float[] below = alpha;
        foreach (var layer in drawing.Layers)
        {
            float[] distances = canvas.Distances(layer);
            for (int i = 0; i < alpha.Length; i++)
            {
                float cover = canvas.Cover(distances[i]);
                // An inside layer leaves 45 % of the opacity; any other clears 2.6 units around
                // itself, which makes the gap, before its own cover goes in.
                if (layer.Inside) alpha[i] *= 1 - .55f * cover * canvas.Cover(below[i]);
                else alpha[i] = MathF.Max(alpha[i] * (1 - canvas.Cover(distances[i] - 2.6f)), cover);
            }
            if (!layer.Inside) below = distances;
        }
        return White(alpha, width, height);
    }

    static Picture White(float[] alpha, int width, int height) => Pixels.Paint(width, height, (x, y) => new Vector4(alpha[y * width + x]));
}
