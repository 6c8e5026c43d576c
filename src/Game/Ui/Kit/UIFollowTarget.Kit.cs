/*
 * Reads the marker's current offsets on each access, so later changes show.
 */
namespace PexloGames;

public partial class UIFollowTarget
{
    public float OffsetZ => zOffset;

    public float OffsetY => yOffset;
}
