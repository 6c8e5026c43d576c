namespace PexloGames;

public partial class Dino
{
    public EntityRigTracking? TrackingPoints => trackingPoints.Alive();
}
