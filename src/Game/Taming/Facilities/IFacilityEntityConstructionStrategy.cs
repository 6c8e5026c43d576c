namespace PexloGames;

/// <summary>Makes an entity anew from what was saved of it.</summary>
public interface IFacilityEntityConstructionStrategy<T>
{
    IFacilityEntity ConstructFacilityEntity(T entityID);
}
