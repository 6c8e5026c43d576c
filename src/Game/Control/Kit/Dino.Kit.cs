namespace PexloGames;

public partial class Dino
{
    /// <summary>True if it stands in water that has no surface of its own.</summary>
    public bool inWater;

    partial bool StandsInWater => inWater;

    public float scaleToAnkRatio = 1;

    public EntityRigTracking? TrackingPoints => trackingPoints.Alive();
}
