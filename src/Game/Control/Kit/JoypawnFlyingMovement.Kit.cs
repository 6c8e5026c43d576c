/*
 * Holds the two flight constants that JoyPawn repeats under the same names.
 */
namespace PexloGames;

public partial class JoypawnFlyingMovement
{
    public const float landingSpeed = 10, maxFlyingHeight = 20;
}
