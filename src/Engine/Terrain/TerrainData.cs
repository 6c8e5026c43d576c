using System.Numerics;

namespace Engine;

/// <summary>
/// The data of a terrain: heights, paint and plants. All maps have the indices [row, column], with rows along z and columns along x. The
/// first cell is at the lowest x and z.
/// </summary>
public sealed class TerrainData : IFromContent<TerrainData>
{
    static readonly Shared<string, TerrainData> read = new(path =>
    {
        using var file = File.OpenRead(path);
        return Load(file);
    });

    Lazy<float[,,]> weights = new(new float[0, 0, 0]);
    PackedWeights? packed;

    /// <summary>The size along x and z, and the height that a value of 1 stands for.</summary>
    public Vector3 Size { get; set; } = new(1024, 100, 1024);

    /// <summary>From 0 to 1, at the corners of the cells. There is one more in each direction than there are cells.</summary>
    public float[,] Heights { get; set; } = new float[2, 2];

    public List<TerrainLayer> Layers { get; } = [];

    /// <summary>The weight of each layer from 0 to 1: [row, column, layer].</summary>
    public float[,,] Weights
    {
        get => weights.Value;
        set => (weights, packed) = (new(value), null);
    }

    public List<DetailLayer> Details { get; } = [];
    public List<TreePrototype> TreePrototypes { get; } = [];
    public List<TreeInstance> Trees { get; } = [];

    /// <summary>Increases when a tool has changed heights or trees, so that what was made from them is made again.</summary>
    internal int Version { get; set; }

    public int Rows => Heights.GetLength(0);
    public int Columns => Heights.GetLength(1);

    /// <summary>The number of cells for small plants in each direction. Without plants it is that of the heights.</summary>
    public int DetailResolution => Details.Count > 0 ? Details[0].Counts.GetLength(0) : Rows - 1;

    /// <summary>The distance between two heights, and the height that a value of 1 stands for.</summary>
    public Vector3 Scale => new(Size.X / (Columns - 1), Size.Y, Size.Z / (Rows - 1));

    /// <summary>The number of rows and columns of the weights.</summary>
    public (int Rows, int Columns) PaintSize => StillPacked is { } file ? (file.Rows, file.Columns) : (Weights.GetLength(0), Weights.GetLength(1));

    /// <summary>Weights from a file are unpacked when they are read for the first time, because only the renderer needs all of them.</summary>
    PackedWeights? StillPacked => weights.IsValueCreated ? null : packed;

    internal void UnpackWeightsLater(PackedWeights file) => weights = new((packed = file).Unpack);

    /// <summary>Frees the memory of unpacked weights, which is much. They are unpacked again when somebody reads them.</summary>
    internal void ForgetUnpacked()
    {
        if (weights.IsValueCreated && packed is not null) weights = new(packed.Unpack);
    }

    public static TerrainData Load(Stream from) => TerrainFile.Read(from);

    /// <summary>Saves it with limited precision: 16 bits for heights and positions of trees, 8 bits for weights.</summary>
    public void Save(Stream to) => TerrainFile.Write(this, to);

    /// <summary>The height above the lowest possible point. u and v run from 0 to 1 along x and z. The cells consist of flat triangles.</summary>
    public float HeightAt(float u, float v)
    {
        var (row, column, z, x) = CellAt(u, v);
        float a = Heights[row, column], b = Heights[row, column + 1], c = Heights[row + 1, column], d = Heights[row + 1, column + 1];
        float height = SplitsForward(row, column)
            ? x > z ? a + (b - a) * x + (d - b) * z : a + (c - a) * z + (d - c) * x
            : x + z < 1 ? a + (b - a) * x + (c - a) * z : d + (c - d) * (1 - x) + (b - d) * (1 - z);
        return height * Size.Y;
    }

    /// <summary>Each cell is split along its flatter diagonal. True if that starts at the cell's first corner.</summary>
    public bool SplitsForward(int row, int column) =>
        MathF.Abs(Heights[row, column] - Heights[row + 1, column + 1]) < MathF.Abs(Heights[row, column + 1] - Heights[row + 1, column]);

    /// <summary>The surface normal, interpolated between the cells.</summary>
    public Vector3 NormalAt(float u, float v)
    {
        var (row, column, z, x) = CellAt(u, v);
        var near = Vector3.Lerp(Normal(row, column), Normal(row, column + 1), x);
        var far = Vector3.Lerp(Normal(row + 1, column), Normal(row + 1, column + 1), x);
        return Vector3.Lerp(near, far, z).Normalised();
    }

    /// <summary>The weight of a single layer. For that, nothing is unpacked.</summary>
    public float WeightAt(int row, int column, int layer) => StillPacked is { } file ? file[row, column, layer] : Weights[row, column, layer];

    /// <summary>The layer with the greatest weight.</summary>
    public TerrainLayer? LayerAt(float u, float v)
    {
        var (rows, columns) = PaintSize;
        int row = Math.Clamp((int)(v * rows), 0, rows - 1), column = Math.Clamp((int)(u * columns), 0, columns - 1), strongest = -1;
        for (int layer = 0; layer < Layers.Count; layer++)
            if (strongest < 0 || WeightAt(row, column, layer) > WeightAt(row, column, strongest)) strongest = layer;
        return strongest < 0 ? null : Layers[strongest];
    }

    /// <summary>The slope in degrees.</summary>
    public float SteepnessAt(float u, float v) => MathF.Acos(Math.Clamp(NormalAt(u, v).Y, -1, 1)) * (180 / MathF.PI);

    /// <summary>The surface normal at one of the heights.</summary>
    public Vector3 Normal(int row, int column)
    {
        int left = Math.Max(column - 1, 0), right = Math.Min(column + 1, Columns - 1), near = Math.Max(row - 1, 0), far = Math.Min(row + 1, Rows - 1);
        var scale = Scale;
        return new Vector3(
            (Heights[row, left] - Heights[row, right]) * scale.Y / ((right - left) * scale.X), 1,
            (Heights[near, column] - Heights[far, column]) * scale.Y / ((far - near) * scale.Z)).Normalised();
    }

    (int Row, int Column, float Z, float X) CellAt(float u, float v)
    {
        float x = Math.Clamp(u, 0, 1) * (Columns - 1), z = Math.Clamp(v, 0, 1) * (Rows - 1);
        int column = Math.Min((int)x, Columns - 2), row = Math.Min((int)z, Rows - 2);
        return (row, column, z - row, x - column);
    }

    static string IFromContent<TerrainData>.Wanted => "the path of a .terrain file in content/made";

    static bool IFromContent<TerrainData>.TryRead(ContentNode node, out TerrainData value)
    {
        string path = RunningGame.Current.Setup.Content.FullPath($"made/{node.Text}.terrain");
        value = null!;
        try
        {
            if (File.Exists(path)) value = read[path];
        }
        catch (Exception e)
        {
            Log.Error($"content/made/{node.Text}.terrain cannot be read: {e.Message}");
        }
        return value is not null;
    }
}
