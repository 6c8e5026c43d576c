/*
 * Works out how much of each ground layer covers each square unit of an area, and where woods
 * grow. The constructor first has the plan's coats painted on a terrain, then Cover lays them and
 * the fixed rules for litter, shore, rock and paths over one another. The outcome lies in Weights,
 * which At reads back. Woods depends on noise and ground height alone, not on Weights, so Cover
 * can use it while the weights are still being written.
 */
using Engine;
using static System.MathF;

namespace Modeller.Land.Areas;

/// <summary>What covers the ground: one weight for each layer and square unit; together they make 255.</summary>
public sealed class Surface
{
    public static readonly string[] Layers = ["Meadow", "Lush", "Litter", "Path", "Rock", "Shore"];

    /// <summary>
    /// Positions in Layers, and in each group of bytes in Weights; both lists must keep the same
    /// order.
    /// </summary>
    public const int Meadow = 0, Lush = 1, Litter = 2, Path = 3, Rock = 4, Shore = 5;

    readonly Ground ground;
    readonly AreaPlan plan;

    /// <summary>How thick each coat of the plan is: [row, column, coat].</summary>
    readonly float[,,] coats;

    public Surface(AreaPlan plan, Ground ground, Workshop workshop)
    {
        (this.plan, this.ground) = (plan, ground);
        coats = workshop.On(ground.ToTerrain(), PaintCoats);
        // Needs the finished coats. Rows can run side by side because each writes only its own
        // bytes.
        Parallel.For(0, Ground.Size, row =>
        {
            for (int column = 0; column < Ground.Size; column++) Cover(column, row);
        });
    }

    public byte[] Weights { get; } = new byte[Ground.Size * Ground.Size * Layers.Length];

    /// <summary>
    /// Points beyond the border take the value of the nearest unit inside. A weight of 51 comes
    /// back as 0.2.
    /// </summary>
    public float At(float x, float z, int layer)
    {
        int column = Math.Clamp((int)(x + Ground.Size / 2), 0, Ground.Size - 1), row = Math.Clamp((int)(z + Ground.Size / 2), 0, Ground.Size - 1);
        return Weights[(row * Ground.Size + column) * Layers.Length + layer] / 255f;
    }

    /// <summary>The density of trees, from 0 to 1. All plants use it, so that they agree about the woods.</summary>
    public float Woods(float x, float z)
    {
        float far = Sqrt(x * x + z * z);
        // Woods thicken between 130 and 340 units from the middle, and thin out below a height of
        // 3 until none are left at 1.
        return Curves.Step(-0.04f, 0.24f, Ripples.Rough(x / 85, z / 85, 3, 60) + Curves.Step(130, 340, far) * 0.42f
            - 0.06f) * Curves.Step(1, 3, ground.At(x, z));
    }

    float[,,] PaintCoats(Terrain terrain)
    {
        terrain.data.Weights = new float[Ground.Size, Ground.Size, 0];
        var painter = terrain.Object.Add<TerrainTextureUpdater>();
        painter.textureParameters = [.. plan.Coats.Select(Rule)];
        painter.Regenerate();
        // Read again after Regenerate, since the array set above has no room for any coat.
        return terrain.data.Weights;
    }

    static TerrainAutoTextureParameters Rule(Coat coat)
    {
        var rule = new TerrainAutoTextureParameters(new(coat.Layer, Colour.White)) { enabled = true };
        if (coat.Above is { } lowest)
        {
            rule.useHeight = true;
            // The rule counts from the bottom of the terrain: with that at -10, a coat above 20
            // starts at 30.
            rule.minHeight = lowest - Ground.Corner.Y;
            rule.maxHeight = float.MaxValue;
        }
        if (coat.Patches is not { } patches) return rule;

        rule.useNoise = true;
        rule.noiseCurve = patches.Curve;
        rule.noise.wavelength = patches.Width;
        rule.noise.octaves = 4;
        rule.noise.amplitude = rule.noise.FractalBounds;
        return rule;
    }

    void Cover(int column, int row)
    {
        float x = column + 0.5f - Ground.Size / 2, z = row + 0.5f - Ground.Size / 2, height = ground.At(x, z), steep = ground.Steepness(x, z);
        // Borders waver, so that they look painted by hand.
        float waver = Ripples.Rough(x / 7, z / 7, 2, 90);
        Span<float> share = stackalloc float[Layers.Length];
        // Starts as pure meadow. Each Paint covers part of what lies there, so the order matters:
        // paths come last and hide rock and shore.
        share[Meadow] = 1;
        // A coat whose layer is not in Layers gets index -1, and Paint throws.
        for (int coat = 0; coat < plan.Coats.Length; coat++) Paint(share, Array.IndexOf(Layers, plan.Coats[coat].Layer), coats[row, column, coat]);
        Paint(share, Litter, Curves.Step(0.45f, 0.8f, Woods(x, z) + waver * 0.3f) * 0.8f);
        // The larger bound comes first, so the shore fades out upwards: full at 1.3 and gone at
        // 2.1. On frozen water the band is narrower and does not waver.
        Paint(share, Shore, plan.Frozen ? Curves.Step(0.35f, 0.12f, height) : Curves.Step(2.1f, 1.3f, height + waver * 0.8f));
        Paint(share, Shore, Curves.Step(2.8f, -0.6f, ground.BrookMap.Distance(x, z) + waver * 1.6f));
        Paint(share, Rock, Curves.Step(38, 45, steep + waver * 8));
        Paint(share, Path, Curves.Step(2.5f, -1.7f, ground.PathMap.Distance(x, z) + waver * 1.6f) * Curves.Step(-0.3f, 0.2f, height));
        foreach (var flat in plan.Flats)
            if (flat.Bare) Paint(share, Path, Curves.Step(1.1f, -0.6f, (new Vector2(x, z) - flat.At).Length() - flat.Radius * 0.8f + waver * 5));

        int at = (row * Ground.Size + column) * Layers.Length, rest = 255;
        for (int layer = Layers.Length - 1; layer > 0; layer--)
        {
            // Rounding up could push the sum past 255, so a layer takes no more than is left. Two
            // shares of 0.5 would be 128 each; the second gets 127.
            int weight = Math.Min(rest, (int)(share[layer] * 255 + 0.5f));
            Weights[at + layer] = (byte)weight;
            rest -= weight;
        }
        // Meadow takes what remains, which makes the sum exactly 255.
        Weights[at] = (byte)rest;
    }

    /// <summary>
    /// Keeps the sum of the shares at 1 for amounts from 0 to 1. Litter at 0.8 on pure meadow
    /// leaves 0.2 of meadow; shore at 0.5 then makes it 0.1, 0.4 and 0.5.
    /// </summary>
    static void Paint(Span<float> share, int layer, float amount)
    {
        for (int i = 0; i < share.Length; i++) share[i] *= 1 - amount;
        share[layer] += amount;
    }
}
