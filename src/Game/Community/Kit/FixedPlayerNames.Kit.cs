/*
 * Joins the three word lists into one and draws once, so the name is a single word from any of
 * them.
 */
namespace PexloGames;

public static partial class FixedPlayerNames
{
    public static string GetRandomSingleName() => Draw([.. fixedNames1, .. fixedNames2, .. fixedNames3]);
}
