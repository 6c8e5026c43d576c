/*
 * Emits a given number of the overlay's particles at once.
 */
namespace PexloGames;

public partial class ResourceOverlayEmissionBehaviour
{
    public void Emit(int count) => emitterPsys.Emit(count);
}
