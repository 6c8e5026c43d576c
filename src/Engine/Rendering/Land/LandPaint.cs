using System.Numerics;

namespace Engine;

/// <summary>
/// How the layers of a terrain lie over one another. Those with narrow shapes, "Path", "Shore" and "Ice", are kept finely on a map; the
/// others change so slowly that the corners of the ground can carry them.
/// </summary>
sealed class LandPaint
{
    public const int Broad = 5, Narrow = 2;

    const string ice = "Ice";

    readonly float[,,] weights;

    /// <summary>The indices of the layers from the lowest to the topmost. The first one covers everything that is left.</summary>
    readonly int[] coats;

    /// <summary>First the lowest layer, then the common ones, then the narrow ones. Unused ones are black.</summary>
    public Colour[] Colours { get; } = new Colour[Broad + Narrow];

    /// <summary>The index of the layer of rock, which is drawn with sharp edges, or -1.</summary>
    public int Rock { get; }

    /// <summary>True if the waters are ice.</summary>
    public bool IsFrozen { get; }

    public LandPaint(TerrainData data)
    {
        weights = data.Weights;
        int count = Math.Min(data.Layers.Count, Broad + Narrow);
        var narrow = Enumerable.Range(1, Math.Max(count - 1, 0)).OrderBy(layer => data.Layers[layer].Name is "Path" or "Shore" or ice)
            .TakeLast(Narrow).Order().ToArray();
        var broad = Enumerable.Range(0, count).Except(narrow).ToArray();
        coats = [.. broad, .. Enumerable.Repeat(-1, Broad - broad.Length), .. narrow, .. Enumerable.Repeat(-1, Narrow - narrow.Length)];
        for (int i = 0; i < coats.Length; i++) Colours[i] = coats[i] < 0 ? Colour.Black : data.Layers[coats[i]].Colour;
        IsFrozen = data.Layers.Any(static layer => layer.Name == ice);
        Rock = Array.FindIndex(coats, layer => layer >= 0 && data.Layers[layer].Name.Contains("Rock", StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>The share by which each layer covers those below it. u and v run from 0 to 1 along x and z.</summary>
    public void Shares(float u, float v, Span<float> shares)
    {
        int rows = weights.GetLength(0), columns = weights.GetLength(1);
        if (rows == 0)
        {
            shares.Clear();
            return;
        }
        float x = Math.Clamp(u * columns - 0.5f, 0, columns - 1.001f), z = Math.Clamp(v * rows - 0.5f, 0, rows - 1.001f);
        int column = (int)x, row = (int)z;
        float below = 0;
        for (int i = 0; i < coats.Length; i++)
        {
            float weight = coats[i] < 0 ? 0 : Between(row, column, z - row, x - column, coats[i]);
            below += weight;
            shares[i] = below > 0 ? weight / below : 0;
        }
    }

    /// <summary>The colour of the ground below grass. Paths and shores are left out, because they have sharp borders.</summary>
    /// <param name="path">The share by which a path covers it.</param>
    public Vector3 ColourAt(float u, float v, out float path)
    {
        Span<float> shares = stackalloc float[Broad + Narrow];
        Shares(u, v, shares);
        path = shares[Broad];
        var colour = Colours[0].Rgb;
        for (int i = 1; i < Broad; i++) colour = Vector3.Lerp(colour, Colours[i].Rgb, Math.Clamp((shares[i] - 0.4f) * 4, 0, 1));
        return colour;
    }

    float Between(int row, int column, float z, float x, int layer) => float.Lerp(
        float.Lerp(weights[row, column, layer], weights[row, Math.Min(column + 1, weights.GetLength(1) - 1), layer], x),
        float.Lerp(weights[Math.Min(row + 1, weights.GetLength(0) - 1), column, layer],
            weights[Math.Min(row + 1, weights.GetLength(0) - 1), Math.Min(column + 1, weights.GetLength(1) - 1), layer], x),
        z);
}
