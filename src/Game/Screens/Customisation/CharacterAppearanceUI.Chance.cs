/*
 * Draws a random look by overwriting the previousSelected choices; RefreshContent then puts them
 * on the person and has the cards created again.
 */
using static PexloGames.AppearanceDatabaseSO;

namespace PexloGames;

public sealed partial class CharacterAppearanceUI
{
    [ByName] public void RandomizeAppearanceBasedOnSelectedGender() => RandomizeDummyAppearance(target.CurrentCharacterAppearanceData.gender);

    /// <summary>Chooses only from options that the player owns and that fit the gender.</summary>
    void RandomizeDummyAppearance(Genders gender)
    {
        // A draw without candidates returns null, and the former choice stays.
        if (Draw(styleDB.Skintones) is { } skintone) previousSelectedUnlockedSkintone = skintone;
        if (Draw(styleDB.HairStyles) is { } style)
        {
            previousSelectedUnlockedHairStyle = style;
            // The colour is drawn from the list of the new style. If the player owns none of them,
            // the former colour stays, and RefreshContent finds its counterpart in this style.
            if (style.colors.FindAll(colour => IsUnlockedOption(colour)) is { Count: > 0 } colours) previousSelectedUnlockedHairColor = colours.Random();
        }
        if (Draw(styleDB.Outfits) is { } outfit) previousSelectedUnlockedOutfit = outfit;
        RefreshContent(tabSwitcher.CurrentTabIndex);

        T? Draw<T>(List<T> from) where T : struct, IAppearanceOption
        {
            var candidates = from.FindAll(option => option.Gender == gender && IsUnlockedOption(option));
            return candidates.Count == 0 ? null : candidates.Random();
        }
    }
}
