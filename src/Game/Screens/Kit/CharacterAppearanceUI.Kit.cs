/*
 * Draws one gender and uses it for both steps, so that the gender set and the random look agree.
 */
namespace PexloGames;

public partial class CharacterAppearanceUI
{
    [ByName]
    public void RandomizeGenderAndAppearance()
    {
        var gender = (Genders)Chance.Range(0, 2);
        SetGender(gender);
        RandomizeDummyAppearance(gender);
    }
}
