/*
 * Looks up the SpawnArea on the respawn point, or gives null if there is no such point.
 */
namespace PexloGames;

public partial class HabitatNodesParent
{
    public SpawnArea? RespawnArea => RespawnPoint?.Get<SpawnArea>();
}
