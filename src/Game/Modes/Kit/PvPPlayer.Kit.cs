/*
 * Tells whether the player still exists and already has a fighter.
 */
namespace PexloGames;

public partial class PvPPlayer
{
    public bool isInitialisedAndNotDestroyed => IsAlive && battleEntity is not null;
}
