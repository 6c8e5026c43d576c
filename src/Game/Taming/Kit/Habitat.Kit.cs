/*
 * Passes questions about species and room on to habitatData, and starts or finishes upgrades.
 */
namespace PexloGames;

public partial class Habitat
{
    public Collider? CameraConfineVolume => cameraConfineVolume.Alive();

    public bool TypeMatches(Species species) => habitatData.TypeMatches(species);
    public bool HasFreeSpot() => habitatData.HasFreeSpot();

    public bool TryToUpgradeHabitat()
    {
        // Asked before anything begins, so false means that no upgrade was started by this call.
        if (!IsHabitatAbleToUpgrade()) return false;

        BeginUpgradingHabitat();
        return true;
    }

    public void InstantlyUpgradeHabitat() => habitatData.FinishHabitatUpgrade();
}
