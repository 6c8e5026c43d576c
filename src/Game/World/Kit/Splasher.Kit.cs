namespace PexloGames;

public partial class Splasher
{
    public float rearSplashOffset;

    /// <summary>The water into which somebody else has sent it last.</summary>
    public Bounds currentWaterBounds { get; private set; }

    public void EnterWater(Bounds bounds) => (currentWaterBounds, InWater) = (bounds, true);

    [ByName]
    public void ExitWater() => InWater = false;
}
