using System.Collections.Immutable;
using System.Numerics;

namespace Engine;

/// <summary>
/// The surface of still water over all ground that is lower, ending at the shore. Its object has to be at the position of the terrain. The
/// first UV is the position on the terrain, the second one the distance from the shore in cells and the depth.
/// </summary>
public sealed partial class WaterGenerator : Component
{
    static readonly Shared<(TerrainData Land, int Version, float Height), Mesh> surfaces = new(static of => SurfaceOver(of.Land, of.Height));

    /// <summary>The height above the terrain's lowest possible point.</summary>
    public float waterHeight;

    /// <summary>If it is not set, the terrain of a parent is used.</summary>
    public Terrain? terrain;

    /// <summary>
    /// A vertex of the surface relative to a cell: on a point of the grid (kind 0), or where the shore crosses the edge along x (1) or y
    /// (2).
    /// </summary>
    readonly record struct Spot(int X, int Y, int Kind);

    static readonly Spot P00 = new(0, 0, 0), P10 = new(1, 0, 0), P01 = new(0, 1, 0), P11 = new(1, 1, 0);
    static readonly Spot Near = new(0, 0, 1), Left = new(0, 0, 2), Right = new(1, 0, 2), Far = new(0, 1, 1);

    /// <summary>The triangles of a cell for each combination of corners below water: 1 for P00, 2 for P10, 4 for P11, 8 for P01.</summary>
    static readonly ImmutableArray<Spot[]> edgeConnections = new Spot[][]
    {
        [],
        [P00, Left, Near],
        [Near, Right, P10],
        [P00, Left, P10, P10, Left, Right],
        [Right, Far, P11],
        [P00, Left, Near, Near, Left, Far, Near, Far, Right, Right, Far, P11],
        [Near, Far, P10, P10, Far, P11],
        [P00, Left, P10, P10, Left, Far, P10, Far, P11],
        [Left, P01, Far],
        [P00, P01, Near, Near, P01, Far],
        [Left, P01, Far, Left, Far, Near, Near, Far, Right, Near, Right, P10],
        [P00, P01, Far, P00, Far, Right, P00, Right, P10],
        [Left, P01, Right, Right, P01, P11],
        [P00, P01, Near, Near, P01, P11, Near, P11, Right],
        [Left, P01, P11, Left, P11, Near, Near, P11, P10],
        [P00, P01, P10, P10, P01, P11],
    }.ToImmutableArray();

    /// <summary>The depth of the water at each height of the terrain, [x, y]; negative on land. A border of water is added on all sides.</summary>
    static float[,] DepthsOver(TerrainData terrainData, float waterHeight)
    {
        var heights = terrainData.Heights;
        int width = terrainData.Columns;
        int height = terrainData.Rows;
        float range = terrainData.Size.Y;
        var depths = new float[width + 1, height + 1];
        for (int x = 0; x <= width; x++)
            for (int y = 0; y <= height; y++) depths[x, y] = x < width && y < height ? waterHeight - heights[y, x] * range : 1;
        return depths;
    }

    public static int[,] GenerateBitmasks(int width, int height, float[,] densities)
    {
        var cases = new int[width, height];
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++)
                cases[x, y] = (densities[x, y] >= 0 ? 1 : 0) | (densities[x + 1, y] >= 0 ? 2 : 0)
                    | (densities[x + 1, y + 1] >= 0 ? 4 : 0) | (densities[x, y + 1] >= 0 ? 8 : 0);
        return cases;
    }

    public static List<int> GenerateIndices(int height, int width, int[,] bitmasks, int[,,] vertIds)
    {
        List<int> triangles = [];
        for (int y = 0; y < height - 1; y++)
            for (int x = 0; x < width - 1; x++)
                foreach (var spot in edgeConnections[bitmasks[x, y]]) triangles.Add(vertIds[x + spot.X, y + spot.Y, spot.Kind]);
        return triangles;
    }

    protected internal override void OnEnabled()
    {
        terrain = terrain.Alive() ?? Object.GetAbove<Terrain>();
        if (terrain.Alive() is { } ground && Object.Get<MeshHolder>() is { } holder) holder.mesh = surfaces[(ground.data, ground.data.Version, waterHeight)];
    }

    static Mesh SurfaceOver(TerrainData data, float waterHeight)
    {
        var (width, height, scale) = (data.Columns, data.Rows, data.Scale);
        float[,] depths = DepthsOver(data, waterHeight), fromShore = DistanceField.Generate(depths);
        var cases = GenerateBitmasks(width, height, depths);

        List<Vector3> corners = [];
        List<Vector2> onTerrain = [], inWater = [];
        var vertIds = new int[width, height, 3];
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                if (cases[x, y] == 0) continue;

                AddCorner(x, y, 0, Vector2.Zero, depths[x, y]);
                AddShore(x, y, 1, Vector2.UnitX, depths[x + 1, y]);
                AddShore(x, y, 2, Vector2.UnitY, depths[x, y + 1]);
            }

        var open = new OpenWater(depths, cases);
        var triangles = GenerateIndices(height, width, cases, vertIds);
        open.AddTo(triangles, vertIds);
        var mesh = new Mesh { Name = "Water", Positions = [.. corners], Uv = [.. onTerrain], Uv2 = [.. inWater], Triangles = [.. triangles] };
        mesh.RecalculateNormals();
        mesh.RecalculateTangents();
        return mesh;

        void AddShore(int x, int y, int kind, Vector2 edge, float there)
        {
            float here = depths[x, y];
            if (here < 0 != there < 0) AddCorner(x, y, kind, edge * (here / (here - there)), 0);
        }

        void AddCorner(int x, int y, int kind, Vector2 offset, float depth)
        {
            var place = new Vector2(x, y) + offset;
            vertIds[x, y, kind] = corners.Count;
            corners.Add(new(place.X * scale.X, waterHeight, place.Y * scale.Z));
            onTerrain.Add(place / new Vector2(width, height));
            inWater.Add(new(fromShore[x, y], depth));
        }
    }
}
