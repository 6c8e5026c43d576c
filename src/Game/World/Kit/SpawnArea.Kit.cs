/*
 * Lets other code read the area's radius but not set it.
 */
namespace PexloGames;

public partial class SpawnArea
{
    public float Radius => radius;
}
