/*
 * Adds the vertical acceleration in flight to the profile, 5 unless set otherwise.
 */
namespace PexloGames;

public partial class MovementProfile
{
    public float verticalFlyingAcceleration = 5;
}
