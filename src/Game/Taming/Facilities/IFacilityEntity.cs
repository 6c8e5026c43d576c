namespace PexloGames;

/// <summary>Who can live in a facility.</summary>
public interface IFacilityEntity
{
    /// <summary>-1 for one that lives nowhere.</summary>
    int FacilityEntityID { get; set; }

    /// <summary>The facility in which it was last present.</summary>
    IFacility? OccupyingFacility { get; set; }

    /// <summary>Its place in each facility that holds it.</summary>
    Dictionary<IFacility, EntityFacilityData> entityFacilityData { get; set; }
}

public static class IFacilityEntityExtentions
{
    public static void RemoveEntityFromFacility(this IFacilityEntity entity, IFacility facility) => entity.entityFacilityData.Remove(facility);
}
