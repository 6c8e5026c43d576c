using System.Numerics;

namespace Engine;

/// <summary>
/// The prepared picture of a terrain for one direction of the sun: the ground in chunks, a map with paint and sunlight, and all plants. It
/// is built in the background when a camera needs it for the first time.
/// </summary>
public sealed class Landscape
{
    const int mapSide = 1024;

    /// <summary>Grass before the player reaches up to this share of the height of his head.</summary>
    const float shareOfHead = 0.3f;

    readonly TreeKind[] trees;
    readonly Undergrowth undergrowth;
    readonly SunMap sun;
    readonly Vector3 corner, size;

    public LandChunk[] Chunks { get; }

    /// <summary>Red and blue are the two narrow layers, green the sunlight past hills, alpha the sunlight past everything.</summary>
    public Rgba[] Map { get; }
    public int MapSide => mapSide;

    /// <summary>The colours of the layers from the lowest to the topmost, and the index of rock.</summary>
    public IReadOnlyList<Colour> Colours { get; }
    public int Rock { get; }

    /// <summary>True if the topmost layer is ice and no sand.</summary>
    public bool IsFrozen { get; }

    /// <summary>The colour of woods at distances where single trees are not visible.</summary>
    public Colour Woods { get; }

    /// <summary>(x, z) × (X, Y) + (Z, W) is a position on the map.</summary>
    public Vector4 ToMap { get; }

    internal Landscape(TerrainData data, Vector3 corner, Vector3 toSun, IReadOnlyList<ShadowThrower> things, Func<string, Mesh?> meshOf)
    {
        (this.corner, size) = (corner, data.Size);
        var paint = new LandPaint(data);
        Colours = paint.Colours;
        Rock = paint.Rock;
        IsFrozen = paint.IsFrozen;
        ToMap = new(1 / size.X, 1 / size.Z, -corner.X / size.X, -corner.Z / size.Z);

        Mesh?[] meshes = [.. data.TreePrototypes.Select(prototype => meshOf(prototype.Model))];
        var standing = data.Trees.Where(tree => meshes[tree.Prototype] is not null).ToArray();
        sun = new SunMap(data, toSun, [.. things, .. standing.Select(tree => new ShadowThrower(meshes[tree.Prototype]!.Low ?? meshes[tree.Prototype]!,
            tree.Position, tree.Heading, tree.Width, tree.Height))], mapSide);
        trees = [.. standing.GroupBy(tree => tree.Prototype).Select(group => new TreeKind(meshes[group.Key]!, group.Key,
            group.Select(tree => Plant(tree, toSun)), corner, size))];
        undergrowth = new Undergrowth(data, corner, paint, sun, meshOf);

        const int woodsSide = 128;
        var woods = Thickness(standing.Where(tree => meshes[tree.Prototype]!.Bounds.Size.Y > 4), woodsSide);
        Woods = ColourOfWoods(standing, meshes);
        Chunks = new LandShape(data, corner, paint, woods, woodsSide).Cut();
        Map = DrawMap(paint);
    }

    internal void Choose(Terrain terrain, CameraView view, in Frustum frustum, float shadowReach, SeenLand into)
    {
        var look = QualityLook.Now;
        into.Landscape = this;
        into.Clear();
        if (terrain.drawsTreesAndDetails)
        {
            foreach (var kind in trees) kind.Choose(view.Gap, frustum, look, shadowReach, into);
            float lowBefore = Math.Clamp(view.Camera.sightOffset.Y * shareOfHead, 0.1f, 0.5f);
            if (shadowReach == 0)
                undergrowth.Choose(view.Eye, view.Gap.Length, lowBefore, frustum, terrain.detailDistance, terrain.detailDensity, look.Detail, into);
        }
        if (shadowReach > 0) return;

        // A pixel error of 5 is a high quality, one of 50 a low one.
        float detail = 3.9f / MathF.Sqrt(MathF.Max(terrain.pixelError, 0.5f));
        foreach (var chunk in Chunks)
        {
            if (!frustum.Sees(chunk.Bounds)) continue;
            float distance = Vector3.Distance(view.Eye, chunk.Bounds.ClosestPoint(view.Eye)), worth = distance / detail;
            into.Add(new SeenChunk(chunk, worth < 45 ? 0 : worth < 130 ? 1 : worth < 300 ? 2 : 3, distance));
        }
        into.SortChunks();
    }

    /// <summary>Null outside the terrain.</summary>
    internal float? SunAt(Vector3 place)
    {
        float x = place.X - corner.X, z = place.Z - corner.Z;
        return x >= 0 && z >= 0 && x < size.X && z < size.Z ? sun.Around(x, z) : null;
    }

    PlantInstance Plant(TreeInstance tree, Vector3 toSun)
    {
        var (sine, cosine) = MathF.SinCos(tree.Heading * MathF.PI / 180);
        var toward = tree.Position + toSun * 8 * tree.Width;
        return new PlantInstance
        {
            Place = corner + tree.Position,
            Width = tree.Width,
            Height = tree.Height,
            Cosine = cosine,
            Sine = sine,
            Lit = 0.35f + 0.65f * sun.At(toward.X, toward.Z),
            Tint = tree.Tint,
        };
    }

    float[] Thickness(IEnumerable<TreeInstance> trees, int side)
    {
        var thick = new float[side * side];
        foreach (var tree in trees)
        {
            int x = Math.Clamp((int)(tree.Position.X / size.X * side), 1, side - 2), z = Math.Clamp((int)(tree.Position.Z / size.Z * side), 1, side - 2);
            for (int i = -1; i <= 1; i++)
                for (int k = -1; k <= 1; k++) thick[(z + i) * side + x + k] += i == 0 && k == 0 ? 0.4f : 0.12f;
        }
        return thick;
    }

    /// <summary>The mean colour of the upper parts of all tall trees.</summary>
    static Colour ColourOfWoods(TreeInstance[] standing, Mesh?[] meshes)
    {
        Vector3 sum = default;
        float count = 0;
        foreach (var group in standing.GroupBy(tree => tree.Prototype))
        {
            var mesh = meshes[group.Key]!;
            if (mesh.Bounds.Size.Y < 4) continue;
            float half = mesh.Bounds.Centre.Y;
            Vector3 colour = default;
            int corners = 0;
            for (int i = 0; i < mesh.Colours.Length; i++)
            {
                if (mesh.Positions[i].Y < half) continue;
                colour += ((Colour)mesh.Colours[i]).Rgb;
                corners++;
            }
            if (corners == 0) continue;
            sum += colour / corners * group.Count();
            count += group.Count();
        }
        var mean = count == 0 ? new Vector3(0.3f, 0.5f, 0.3f) : sum / count * 0.86f;
        return new(mean.X, mean.Y, mean.Z);
    }

    Rgba[] DrawMap(LandPaint paint)
    {
        var map = new Rgba[mapSide * mapSide];
        Parallel.For(0, mapSide, row =>
        {
            Span<float> shares = stackalloc float[LandPaint.Broad + LandPaint.Narrow];
            for (int column = 0; column < mapSide; column++)
            {
                int i = row * mapSide + column;
                paint.Shares((column + 0.5f) / mapSide, (row + 0.5f) / mapSide, shares);
                map[i] = new Colour(shares[LandPaint.Broad], sun.PastHills[i], shares[LandPaint.Broad + 1], sun.PastAll[i]);
            }
        });
        return map;
    }
}
