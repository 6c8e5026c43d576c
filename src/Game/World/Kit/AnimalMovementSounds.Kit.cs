/*
 * Holds the clip for a jump, which may be null.
 */
namespace PexloGames;

public partial class AnimalMovementSounds
{
    public AudioClip? jump;
}
