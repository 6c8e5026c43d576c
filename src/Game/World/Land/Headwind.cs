namespace PexloGames;

/// <summary>
/// The wind around an area and high above it. It grows towards the area's end, and turns back whoever flies there, because nothing lies
/// beyond. It stands beside the terrain.
/// </summary>
public sealed class Headwind : Component
{
    const float cornerRadius = 180, push = 7, aboveSummits = 14;

    /// <summary>Nobody flies further from the middle of the area than this, in each direction, or higher than this above the water.</summary>
    public float reach = 452, ceiling = 130;

    /// <summary>The way on which it grows to its full strength, sideways and upwards.</summary>
    public float breadth = 56, depth = 24;

    Terrain land = null!;

    /// <summary>The one of the active area, if it has any.</summary>
    public static Headwind? Here => Terrain.Active?.Object.Get<Headwind>();

    /// <summary>Blows back towards the area. The length is from 0, where the air is calm, to 1, against which nobody flies.</summary>
    public Vector3 At(Vector3 place)
    {
        var (corner, size) = (land.Object.Position, land.data.Size);
        var off = (place - corner - size / 2) with { Y = 0 };
        var beyond = Vector3.Max(Vector3.Abs(off) - new Vector3(reach - cornerRadius), Vector3.Zero) with { Y = 0 };
        float strength = Math.Clamp(1 + (beyond.Length() - cornerRadius) / breadth, 0, 1);
        return strength == 0 ? default : -new Vector3(MathF.CopySign(beyond.X, off.X), 0, MathF.CopySign(beyond.Z, off.Z)).Normalised() * strength;
    }

    /// <summary>What is left of a flyer's velocity.</summary>
    public Vector3 Slow(Vector3 place, Vector3 velocity)
    {
        var wind = At(place);
        velocity = Against(velocity, wind.Normalised(), wind.Length());
        return Against(velocity, -Vector3.UnitY, Math.Clamp(1 + (place.Y - HighestAt(place)) / depth, 0, 1));

        static Vector3 Against(Vector3 velocity, Vector3 way, float strength) =>
            velocity + way * (strength * (push * strength - MathF.Min(0, Vector3.Dot(velocity, way))));
    }

    /// <summary>The turn that it gives to somebody who faces out of the area: -1 is left, 1 is right, as fast as he can turn himself.</summary>
    public float TurnBack(Vector3 place, Vector3 facing)
    {
        const float fastest = 2.2f, facingBack = 50;
        var wind = At(place);
        float angle = wind == default ? 0 : Numbers.AngleAbout((facing with { Y = 0 }).Normalised(), wind.Normalised(), Vector3.UnitY);
        return MathF.Abs(angle) < facingBack ? 0 : MathF.CopySign(fastest * wind.Length(), angle);
    }

    protected override void OnCreated() => land = Object.Get<Terrain>()!;

    /// <summary>Summits may be higher than the calm air. Whoever stands on one can take off.</summary>
    float HighestAt(Vector3 place) => MathF.Max(ceiling, land.Object.Position.Y + land.HeightAt(place) + aboveSummits + depth);
}
