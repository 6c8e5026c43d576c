/*
 * Counts a level above the maximum as the maximum too.
 */
namespace PexloGames;

public partial class DefaultLeveller
{
    public bool IsAtMaxLevel => Level >= MaxLevel;
}
