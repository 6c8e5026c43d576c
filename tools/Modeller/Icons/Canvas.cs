/*
 * Fits a drawing, whole and centred, into a picture of fixed size and gives each pixel its
 * distance to the shapes, negative inside. Distances stay in units of the drawing until Cover
 * turns them into shares of a pixel. Arrays hold rows from the top, so pixel x, y is at y * width
 * + x.
 */
namespace Modeller.Icons;

/// <summary>Converts the coordinates of a drawing to the pixels of a picture.</summary>
sealed class Canvas
{
    readonly Drawing drawing;
    readonly int width, height;
    readonly float pixelsPerUnit;
    readonly Vector2 margin;

    public Canvas(Drawing drawing, int width, int height)
    {
        this.drawing = drawing;
        this.width = width;
        this.height = height;
        // The smaller ratio keeps the drawing whole: 64 × 32 units in 128 × 128 pixels give 2
        // pixels per unit and a margin of 16 units above and below.
        pixelsPerUnit = MathF.Min(width / drawing.Size.X, height / drawing.Size.Y);
        margin = (new Vector2(width, height) / pixelsPerUnit - drawing.Size) / 2;
    }

    public Vector2 Place(int x, int y) => new Vector2(x + .5f, y + .5f) / pixelsPerUnit - margin;

    /// <summary>The share of a pixel that lies inside an edge at this distance.</summary>
    public float Cover(float distance) => Math.Clamp(.5f - distance * pixelsPerUnit, 0, 1);

    public float[] Distances(Layer layer)
    {
        var distances = new float[width * height];
        for (int i = 0; i < distances.Length; i++) distances[i] = layer.Distance(Place(i % width, i / width));
        return distances;
    }

    public float[] Union()
    {
        var union = new float[width * height];
        Array.Fill(union, float.MaxValue);
        foreach (var layer in drawing.Layers.Where(layer => !layer.Inside))
        {
            float[] distances = Distances(layer);
            for (int i = 0; i < union.Length; i++) union[i] = MathF.Min(union[i], distances[i]);
        }
        return union;
    }

    /// <summary>The distance at an offset in units from a pixel.</summary>
    public float Near(float[] distances, int x, int y, Vector2 away)
    {
        // Stops short of the last column and row, because the blend also reads the next pixel to
        // the right and below.
        float px = Math.Clamp(x + away.X * pixelsPerUnit, 0, width - 1.001f), py = Math.Clamp(y + away.Y * pixelsPerUnit, 0, height - 1.001f);
        int left = (int)px, top = (int)py, i = top * width + left;
        return float.Lerp(float.Lerp(distances[i], distances[i + 1], px - left), float.Lerp(distances[i + width], distances[i + width + 1], px - left),
            py - top);
    }
}
