/*
 * Passes the call to the leveller of currentChar, and does nothing while that is null.
 */
namespace PexloGames;

public partial class CharacterFeeder
{
    public void IncreaseCharacterLevel() => currentChar?.experienceBasedLeveller.IncreaseLevel();
}
