namespace PexloGames;

/// <summary>Says whether a point can be used, and where exactly.</summary>
public interface IPointSampleStrategy
{
    bool SamplePoint(Vector3 point, out Vector3 pointResult);
}
