namespace PexloGames;

public enum SpawnAreaShape { Rectangle, Circle }

/// <summary>Tests whether a character can stand near a point, and returns the exact place.</summary>
public interface IPointSampleStrategy
{
    bool SamplePoint(Vector3 point, out Vector3 pointResult);
}

/// <summary>An area of ground in which creatures are created.</summary>
public sealed partial class SpawnArea : Component
{
    /// <summary>Used only if no strategy for testing points is set.</summary>
    public SpawnAreaShape shape;
    public Vector3 size = new(5, 5, 5);
    public float radius = 5;

    /// <summary>The number of points to try.</summary>
    public int numPointSamples = 50;

    /// <summary>Dinosaurs have to be able to stand there, unless somebody sets another test. Null in scenes without a game.</summary>
    public IPointSampleStrategy? PointSampleStrategy { get => field ?? GameManager.Instance?.dinoNavmeshPointSampleStrategy; set; }
    public Vector3 Size => size;
    public SpawnAreaShape Shape => shape;

    /// <summary>Finds a random point in the area. If none is suitable, returns false and the middle.</summary>
    public bool FindValidSpawnPoint(out Vector3 result)
    {
        var middle = result = Object.Position;
        if (PointSampleStrategy is not { } strategy)
        {
            result += AnyOffset();
            return true;
        }

        var half = Vector3.Abs(Vector3.Transform(size, Object.Rotation)) / 2;
        for (int i = 0; i < numPointSamples; i++)
            if (strategy.SamplePoint(middle + AnyWithin(half), out result)) return true;

        result = middle;
        return false;
    }

    Vector3 AnyOffset()
    {
        if (shape == SpawnAreaShape.Rectangle) return AnyWithin(size with { Y = 0 } / 2);
        var inDisc = Chance.InDisc * radius;
        return new(inDisc.X, 0, inDisc.Y);
    }

    static Vector3 AnyWithin(Vector3 half)
    {
        float x = Chance.Range(-half.X, half.X), y = Chance.Range(-half.Y, half.Y), z = Chance.Range(-half.Z, half.Z);
        return new(x, y, z);
    }
}
