namespace PexloGames;

/// <summary>Land is one object, but not one ground: says what it is where certain paints show. Elsewhere its own tag holds.</summary>
public sealed class PaintedGround : Component
{
    /// <summary>The tag of the ground for each paint.</summary>
    public Dictionary<string, string> tags = [];

    /// <summary>The colour of the dust that feet whirl up here.</summary>
    public Colour dust = Colour.White;

    Terrain land = null!;

    /// <summary>The kind of ground that was hit.</summary>
    public static string TagAt(in RayHit hit) => hit.Object.Get<PaintedGround>()?.TagAt(hit.Point) ?? hit.Object.Tag;

    /// <summary>Gives dust the colour of the land that is played on. It stays as dense as it is.</summary>
    public static void Tint(ParticleSystem? effect)
    {
        if (effect is not null && Terrain.Active?.Object.Get<PaintedGround>() is { } ground)
            effect.main.startColour.colour = ground.dust.WithAlpha(effect.main.startColour.colour.A);
    }

    protected override void OnCreated() => land = Object.Get<Terrain>()!;

    string? TagAt(Vector3 point)
    {
        var offset = point - Object.Position;
        return land.data.LayerAt(offset.X / land.data.Size.X, offset.Z / land.data.Size.Z) is { } paint ? tags.GetValueOrDefault(paint.Name) : null;
    }
}
