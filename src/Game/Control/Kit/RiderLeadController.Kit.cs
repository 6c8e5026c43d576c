/*
 * Stops leading the dinosaur that already follows, or leads the given one; while mounted nothing
 * changes.
 */
namespace PexloGames;

public partial class RiderLeadController
{
    public void ToggleLead(Dino dino)
    {
        if (rider.MountedDino is not null) return;

        if (dino == followingDino) StopLeading();
        else LeadDino(dino);
    }
}
