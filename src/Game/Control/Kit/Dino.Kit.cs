namespace PexloGames;

public partial class Dino
{
    public float scaleToAnkRatio = 1;

    public EntityRigTracking? TrackingPoints => trackingPoints.Alive();
}
