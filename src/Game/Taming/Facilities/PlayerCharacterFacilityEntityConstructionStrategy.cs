/*
 * Turns a saved ID into a PlayerDino when a facility loads.
 */
namespace PexloGames;

public sealed class PlayerCharacterFacilityEntityConstructionStrategy : IFacilityEntityConstructionStrategy<int>
{
    public IFacilityEntity ConstructFacilityEntity(int entityID) => new PlayerDino(entityID);
}
