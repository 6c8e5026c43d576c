namespace PexloGames;

public partial class NetTransformHandler
{
    public Vector3 GetOldestStoredNetworkPosition() => positionBefore ?? position;

    /// <summary>How far the original has probably moved since its last message.</summary>
    public Vector3 GetExtrapolatedPositionOffset() =>
        (position - GetOldestStoredNetworkPosition()) * Net.SerialisationsPerSecond * (float)(Net.Ping / 1000.0 + Net.ServiceTime - lastSerializeTime);
}
