namespace PexloGames;

public partial class MountingController
{
    /// <summary>The height of the rider's root over the place beside the dinosaur while he dismounts.</summary>
    public Vector3 mountOffset => RiderSeat.AboveGround;
}
