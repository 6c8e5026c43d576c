namespace PexloGames;

/// <summary>Tells other players how the rider travels: on which dinosaur, or as one.</summary>
[Unfinished("nobody is told")]
public sealed class RiderNetworking : PexloNetBehaviour
{
    public const string NET_PROPERTY_RANK = "Rank";

    public void OnBecameDino() { }
}
