/*
 * Lets callers remove facilities, and remove entities or mark them absent, without knowing the
 * manager's class.
 */
namespace PexloGames;

public partial interface IFacilityManager
{
    void RemoveFacility(IFacility facility);
    void ClearEntityFromFacility(IFacilityEntity entity);
    void ClearEntityPresenceFacilties(IFacilityEntity entity);
}
