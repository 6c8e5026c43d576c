namespace PexloGames;

/// <summary>The position and the viewing point of a camera.</summary>
[ContentRecord]
public sealed class StationaryCamOffsets
{
    public Vector3 lookAtOffset, positionOffset;
}
