using System.Numerics;

namespace Engine;

[Flags]
public enum TerrainChanges { Heights = 1, Trees = 2 }

/// <summary>
/// The ground of an area with the trunks of its trees. Its object marks the corner where x, y and z are lowest; turning and scaling
/// it changes nothing.
/// </summary>
public sealed partial class Terrain : Collider
{
    static readonly PerGame<List<Terrain>> all = new(() => [], lasting: true);

    public TerrainData data = null!;

    // How finely it is drawn, and how far its details reach.
    public float pixelError = 5;
    public float baseMapDistance = 200;
    public float detailDistance = 100;
    public float detailDensity = 1;
    public bool drawsTreesAndDetails = true;

    public event Action<TerrainChanges>? Changed;

    public static IReadOnlyList<Terrain> All => all.Value;

    /// <summary>The ground of the active scene.</summary>
    public static Terrain? Active
    {
        get
        {
            foreach (var terrain in all.Value)
                if (terrain.IsAlive && terrain.Object.Scene == Scenes.Active) return terrain;
            return null;
        }
    }

    /// <summary>
    /// Whether cameras can show all loaded ground. A new area takes some seconds to paint; asking begins with it. Without a window
    /// there is nothing to wait for.
    /// </summary>
    public static bool IsPainted => Landscapes.Prepare();

    public Terrain? Left { get; private set; }
    public Terrain? Top { get; private set; }
    public Terrain? Right { get; private set; }
    public Terrain? Bottom { get; private set; }

    /// <summary>Whose edges this one meets: toward lower x, higher z, higher x and lower z.</summary>
    public void SetNeighbours(Terrain? left, Terrain? top, Terrain? right, Terrain? bottom) => (Left, Top, Right, Bottom) = (left, top, right, bottom);

    /// <summary>A tool has written to the data.</summary>
    public void NoteChange(TerrainChanges changes) => Changed?.Invoke(changes);

    /// <summary>How high the ground is there, over the terrain's own y.</summary>
    public float HeightAt(Vector3 point)
    {
        var offset = point - Object.Position;
        return data.HeightAt(offset.X / data.Size.X, offset.Z / data.Size.Z);
    }

    /// <summary>The ground's upward direction there.</summary>
    public Vector3 NormalAt(Vector3 point)
    {
        var offset = point - Object.Position;
        return data.NormalAt(offset.X / data.Size.X, offset.Z / data.Size.Z);
    }

    /// <summary>How high in the world the ground is there, of whichever terrain it is.</summary>
    internal static bool GroundUnder(Vector3 point, out float y)
    {
        foreach (var terrain in all.Value)
            if (terrain.IsAlive && terrain.GroundAt(point, out y)) return true;
        y = 0;
        return false;
    }

    /// <summary>Whether the point lies over or under this ground, and how high in the world the ground is there.</summary>
    internal bool GroundAt(Vector3 point, out float y)
    {
        var corner = Object.Position;
        var offset = point - corner;
        y = 0;
        if (offset.X < 0 || offset.Z < 0 || offset.X > data.Size.X || offset.Z > data.Size.Z) return false;

        y = corner.Y + data.HeightAt(offset.X / data.Size.X, offset.Z / data.Size.Z);
        return true;
    }

    protected internal override void OnEnabled()
    {
        all.Value.Add(this);
        base.OnEnabled();
    }

    protected internal override void OnDisabled()
    {
        all.Value.Remove(this);
        base.OnDisabled();
    }
}
