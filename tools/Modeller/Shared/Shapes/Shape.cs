namespace Modeller;

/// <summary>A simple body in space. Bodies melt together into one field of distances, which then gets a skin.</summary>
abstract record Shape
{
    /// <summary>Metres to the surface, below zero inside.</summary>
    public abstract float Distance(Vector3 point);

    public abstract (Vector3 Low, Vector3 High) Bounds { get; }

    /// <summary>What the radius would be if it were a ball.</summary>
    public abstract float Thickness { get; }

    /// <summary>The smaller of two distances, with a smooth transition where they are similar.</summary>
    public static float Melt(float a, float b, float seam)
    {
        float overlap = MathF.Max(seam - MathF.Abs(a - b), 0) / seam;
        return MathF.Min(a, b) - overlap * overlap * seam * .25f;
    }

    protected static Vector3 Pitched(Vector3 point, float degrees)
    {
        if (degrees == 0) return point;
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new(point.X, point.Y * cos - point.Z * sin, point.Y * sin + point.Z * cos);
    }
}

/// <summary>A limb with round ends. The width stretches it sideways.</summary>
sealed record Cone(Vector3 From, Vector3 To, float FromRadius, float ToRadius, float Width = 1) : Shape
{
    public override float Thickness => (FromRadius + ToRadius) / 2;

    public override (Vector3 Low, Vector3 High) Bounds
    {
        get
        {
            var radius = new Vector3(MathF.Max(FromRadius, ToRadius)) * new Vector3(MathF.Max(1, Width), 1, 1);
            return (Vector3.Min(From, To) - radius, Vector3.Max(From, To) + radius);
        }
    }

    public override float Distance(Vector3 point)
    {
        float along = Along(point);
        var across = point - Vector3.Lerp(From, To, along);
        across.X /= Width;
        return across.Length() - RadiusAt(along);
    }

    public float Along(Vector3 point)
    {
        var axis = To - From;
        return Math.Clamp(Vector3.Dot(point - From, axis) / MathF.Max(1e-9f, axis.LengthSquared()), 0, 1);
    }

    public float RadiusAt(float along) => float.Lerp(FromRadius, ToRadius, along);
}

/// <summary>A ball with its own radius in each direction.</summary>
sealed record Ball(Vector3 Centre, Vector3 Radii, float Pitch = 0) : Shape
{
    public override float Thickness => (Radii.X + Radii.Y + Radii.Z) / 3;
    public override (Vector3 Low, Vector3 High) Bounds => (Centre - new Vector3(Radii.Length()), Centre + new Vector3(Radii.Length()));

    public override float Distance(Vector3 point)
    {
        var offset = Pitched(point - Centre, Pitch);
        float near = (offset / Radii).Length(), slope = (offset / (Radii * Radii)).Length();
        return slope < 1e-6f ? -MathF.Min(Radii.X, MathF.Min(Radii.Y, Radii.Z)) : near * (near - 1) / slope;
    }
}

/// <summary>A box with round edges.</summary>
sealed record Box(Vector3 Centre, Vector3 Half, float Round, float Pitch = 0) : Shape
{
    public override float Thickness => (Half.X + Half.Y + Half.Z) / 3;
    public override (Vector3 Low, Vector3 High) Bounds => (Centre - new Vector3(Half.Length()), Centre + new Vector3(Half.Length()));

    public override float Distance(Vector3 point)
    {
        var beyond = Vector3.Abs(Pitched(point - Centre, Pitch)) - (Half - new Vector3(Round));
        return Vector3.Max(beyond, Vector3.Zero).Length() + MathF.Min(0, MathF.Max(beyond.X, MathF.Max(beyond.Y, beyond.Z))) - Round;
    }
}
