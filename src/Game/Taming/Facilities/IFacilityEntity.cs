namespace PexloGames;

/// <summary>Something that can live in a facility.</summary>
public interface IFacilityEntity
{
    /// <summary>-1 if it is in no facility.</summary>
    int FacilityEntityID { get; set; }

    /// <summary>The facility in which it was present last.</summary>
    IFacility? OccupyingFacility { get; set; }

    /// <summary>Its place in each facility that contains it.</summary>
    Dictionary<IFacility, EntityFacilityData> entityFacilityData { get; set; }
}

public static class IFacilityEntityExtentions
{
    public static void RemoveEntityFromFacility(this IFacilityEntity entity, IFacility facility) => entity.entityFacilityData.Remove(facility);
}
