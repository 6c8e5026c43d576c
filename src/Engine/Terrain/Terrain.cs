using System.Numerics;

namespace Engine;

[Flags]
public enum TerrainChanges { Heights = 1, Trees = 2 }

/// <summary>
/// The ground of an area, including the trunks of its trees. The object is at the corner with the lowest x, y and z. Its rotation and scale
/// are ignored.
/// </summary>
public sealed partial class Terrain : Collider
{
    static readonly PerGame<List<Terrain>> all = new(() => [], lasting: true);

    public TerrainData data = null!;

    // The level of detail, and the distance up to which small plants are drawn.
    public float pixelError = 5;
    public float detailDistance = 100;
    public float detailDensity = 1;
    public bool drawsTreesAndDetails = true;

    public Signal<TerrainChanges> Changed { get; } = new();

    public static IReadOnlyList<Terrain> All => all.Value;

    /// <summary>The terrain of the active scene.</summary>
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
    /// True if the pictures of all loaded terrains are ready. That takes some seconds for a new area, and the first call starts it. Without
    /// a window there is nothing to wait for.
    /// </summary>
    public static bool IsPainted => Landscapes.Prepare();

    public Terrain? Left { get; private set; }
    public Terrain? Right { get; private set; }

    /// <summary>Tells listeners that a tool has changed the data.</summary>
    public void NoteChange(TerrainChanges changes)
    {
        data.Version++;
        Changed.Raise(changes);
    }

    /// <summary>The height of the ground above the terrain's own y.</summary>
    public float HeightAt(Vector3 point)
    {
        var offset = point - Object.Position;
        return data.HeightAt(offset.X / data.Size.X, offset.Z / data.Size.Z);
    }

    /// <summary>The surface normal at a point.</summary>
    public Vector3 NormalAt(Vector3 point)
    {
        var offset = point - Object.Position;
        return data.NormalAt(offset.X / data.Size.X, offset.Z / data.Size.Z);
    }

    /// <summary>Finds the height of the ground in world space, on any terrain.</summary>
    internal static bool GroundUnder(Vector3 point, out float y)
    {
        foreach (var terrain in all.Value)
            if (terrain.IsAlive && terrain.GroundAt(point, out y)) return true;
        y = 0;
        return false;
    }

    /// <summary>The surface normal of the ground below a point, or up where there is none.</summary>
    internal static Vector3 NormalUnder(Vector3 point)
    {
        foreach (var terrain in all.Value)
            if (terrain.IsAlive && terrain.GroundAt(point, out _)) return terrain.NormalAt(point);
        return Vector3.UnitY;
    }

    /// <summary>Finds the height of this terrain in world space. Returns false if the point is outside.</summary>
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

    protected internal override void OnDestroyed()
    {
        base.OnDestroyed();
        data?.ForgetUnpacked();
    }
}
