/*
 * Ends the shaking and returns the object to its initial rotation.
 */
namespace PexloGames;

public partial class ShakingUI
{
    [ByName]
    public void Reset()
    {
        IsShaking = false;
        Object.LocalRotation = initialRotation;
    }
}
