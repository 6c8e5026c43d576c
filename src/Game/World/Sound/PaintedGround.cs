namespace PexloGames;

/// <summary>Tells the kind of ground for each paint of a terrain. Where no paint is listed, the terrain's own tag counts.</summary>
public sealed class PaintedGround : Component
{
    /// <summary>The tag of the ground for each paint.</summary>
    public Dictionary<string, string> tags = [];

    /// <summary>The colour of the dust from steps.</summary>
    public Colour dust = Colour.White;

    Terrain land = null!;

    /// <summary>The kind of ground at the point that was hit.</summary>
    public static string TagAt(in RayHit hit) => hit.Object.Get<PaintedGround>()?.TagAt(hit.Point) ?? hit.Object.Tag;

    /// <summary>Gives dust the colour of the current terrain and keeps its transparency.</summary>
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
