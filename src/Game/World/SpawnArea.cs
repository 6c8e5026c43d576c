namespace PexloGames;

public enum SpawnAreaShape { Rectangle, Circle }

/// <summary>A region in which something appears, somewhere.</summary>
public sealed class SpawnArea : Component
{
    /// <summary>Without a strategy, points lie on the region's own height.</summary>
    public SpawnAreaShape shape;
    public Vector3 size = new(5);
    public float radius = 5;

    /// <summary>How often a strategy is asked.</summary>
    public int numPointSamples = 50;

    public IPointSampleStrategy? PointSampleStrategy { get; set; }

    /// <summary>The region's middle when there is no good point.</summary>
    public bool FindValidSpawnPoint(out Vector3 result)
    {
        result = Object.Position;
        if (PointSampleStrategy is not { } strategy)
        {
            result += shape == SpawnAreaShape.Circle ? OnGround(Chance.InDisc * radius) : OnGround(new(Spread(size.X / 2), Spread(size.Z / 2)));
            return true;
        }

        var half = Vector3.Abs(Vector3.Transform(size, Object.Rotation)) / 2;
        for (int i = 0; i < numPointSamples; i++)
            if (strategy.SamplePoint(Object.Position + new Vector3(Spread(half.X), Spread(half.Y), Spread(half.Z)), out result)) return true;

        result = Object.Position;
        return false;
    }

    static float Spread(float half) => Chance.Range(-half, half);
    static Vector3 OnGround(Vector2 point) => new(point.X, 0, point.Y);
}
