namespace PexloGames;

/// <summary>Land is one object, but not one ground: says what it is where certain paints show. Elsewhere its own tag holds.</summary>
public sealed class PaintedGround : Component
{
    /// <summary>By the name of the paint.</summary>
    public Dictionary<string, string> tags = [];

    Terrain land = null!;

    /// <summary>The kind of ground that was hit.</summary>
    public static string TagAt(in RayHit hit) => hit.Object.Get<PaintedGround>()?.TagAt(hit.Point) ?? hit.Object.Tag;

    protected override void OnCreated() => land = Object.Get<Terrain>()!;

    string? TagAt(Vector3 point)
    {
        var offset = point - Object.Position;
        return land.data.LayerAt(offset.X / land.data.Size.X, offset.Z / land.data.Size.Z) is { } paint ? tags.GetValueOrDefault(paint.Name) : null;
    }
}
