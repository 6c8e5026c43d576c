namespace PexloGames;

/// <summary>Lets the rider gather what it finds.</summary>
[Unfinished("nothing is gathered")]
public sealed class RiderResourceGathering(Rider rider)
{
    public Rider Rider => rider;

    public void GoGatherResource(CraftingResource resource) { }
}
