namespace Modeller.Creatures;

/// <summary>A shape that belongs to a joint. Cut ones take away; linked ones continue the shape before them without a seam.</summary>
sealed record Flesh(Shape Shape, int Joint, string Colour, float Seam, bool Limb = false, bool Cut = false, bool Linked = false);

enum Side { Both, Left, Right }

/// <summary>
/// One closed skin. All its flesh melts together; different parts only overlap, so that a jaw can open.
/// One that lies on another follows it at a distance, as a saddle cloth does.
/// </summary>
sealed record BodyPart(string Name, string Mesh, int Triangles, float Cell, BodyPart? Under = null, float Above = 0, Side Side = Side.Both)
{
    public List<Flesh> Flesh { get; } = [];

    Net? simplified;

    /// <summary>What moves the skin: the body below a cloth moves the cloth.</summary>
    public IEnumerable<Flesh> Moving => (Under ?? this).Flesh.Where(flesh => !flesh.Cut);

    /// <summary>Metres to the skin; the right half mirrors the left.</summary>
    public float Distance(Vector3 point)
    {
        point.X = MathF.Abs(point.X);
        float distance = 1e9f;
        for (int i = 0; i < Flesh.Count; i++)
        {
            var flesh = Flesh[i];
            float next = flesh.Shape.Distance(point);
            while (i + 1 < Flesh.Count && Flesh[i + 1].Linked) next = MathF.Min(next, Flesh[++i].Shape.Distance(point));
            distance = flesh.Cut ? -Shape.Melt(-distance, next, flesh.Seam) : Shape.Melt(distance, next, flesh.Seam);
        }
        return Under == null ? distance : -Shape.Melt(-distance, Above - Under.Distance(point), .04f);
    }

    /// <summary>The direction out of the skin.</summary>
    public Vector3 Outward(Vector3 point, float reach = .01f)
    {
        float Slope(Vector3 step) => Distance(point + step) - Distance(point - step);
        var slope = new Vector3(Slope(new(reach, 0, 0)), Slope(new(0, reach, 0)), Slope(new(0, 0, reach)));
        return slope.LengthSquared() < 1e-12f ? Vector3.UnitY : slope / slope.Length();
    }

    /// <summary>The height of the back at a place, how far the flank stands out, and how far the face.</summary>
    public float Top(float x, float z)
    {
        for (float y = 20; y > -3; y -= .01f)
        {
            float distance = Distance(new(x, y, z));
            if (distance < 0) return y;
            y -= MathF.Max(0, distance * .5f - .01f);
        }
        return 0;
    }

    public float Flank(float y, float z)
    {
        for (float x = 4; x > 0; x -= .004f)
            if (Distance(new(x, y, z)) < 0) return x;
        return 0;
    }

    public float Front(float x, float y)
    {
        for (float z = 1; z > -1;)
        {
            float distance = Distance(new(x, y, z));
            if (distance < .0001f) return z;
            z -= distance * .5f;
        }
        return 0;
    }

    /// <summary>The left half of the skin with about so many triangles. The weight tells where more are needed.</summary>
    public Net HalfNet(int triangles, Func<Vector3, float> weight)
    {
        // A coarser net begins with the last one, which is much less work.
        simplified = Simplifier.Reduce(simplified ?? DenseNet(), triangles, weight);
        return new([.. simplified.Points], [.. simplified.Triangles]);
    }

    Net DenseNet()
    {
        var bounds = Flesh.Where(flesh => !flesh.Cut).Select(flesh => flesh.Shape.Bounds).ToList();
        return SurfaceNet.HalfOf(Distance, bounds.Select(b => b.Low).Aggregate(Vector3.Min), bounds.Select(b => b.High).Aggregate(Vector3.Max), Cell);
    }
}
