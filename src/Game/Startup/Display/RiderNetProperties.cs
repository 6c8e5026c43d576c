/*
 * Passes a new name or rank on to the overlay over the rider if the change concerns the player who
 * owns this net view.
 */
namespace PexloGames;

/// <summary>Keeps the name and the rank over another player's rider up to date.</summary>
public sealed class RiderNetProperties : PexloNetBehaviour
{
    public Rider rider = null!;

    protected override void OnNetPlayerRenamed(NetPlayer player)
    {
        if (netView?.OwnerNumber == player.Number) rider.playerNameOverlay?.SetName(player.Name);
    }

    protected override void OnPlayerPropertiesChanged(NetPlayer player, IReadOnlyDictionary<string, object?> changed)
    {
        // Unlike a name, a rank is skipped on the player's own rider, and also when this change
        // doesn't include it.
        if (netView is { IsMine: false } view && view.OwnerNumber == player.Number && changed.ContainsKey(RiderNetworking.NET_PROPERTY_RANK))
            rider.playerNameOverlay?.SetRank(RiderNetworking.RankOf(player));
    }
}
