namespace PexloGames;

/// <summary>Creates an entity from its saved ID.</summary>
public interface IFacilityEntityConstructionStrategy<T>
{
    IFacilityEntity ConstructFacilityEntity(T entityID);
}
