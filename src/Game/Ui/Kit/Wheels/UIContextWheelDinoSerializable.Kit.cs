/*
 * Passes the attached dinosaur on to the player or the habitat manager; without one, nothing
 * happens.
 */
namespace PexloGames;

public partial class UIContextWheelDinoSerializable
{
    [ByName]
    public void PerformLeadHorse()
    {
        if (attachedDino is { } dino) Player?.ToggleLead(dino);
    }

    [ByName]
    public void TryMoveToStableBranch()
    {
        if (attachedDino is { } dino) HabitatManager.Instance?.ReturnToHabitat(dino);
    }
}
