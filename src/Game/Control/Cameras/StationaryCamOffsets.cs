namespace PexloGames;

/// <summary>Where a camera stands, and which point it looks at.</summary>
[ContentRecord]
public sealed class StationaryCamOffsets
{
    public Vector3 lookAtOffset, positionOffset;
}
