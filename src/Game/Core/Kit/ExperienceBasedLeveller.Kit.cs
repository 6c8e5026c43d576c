/*
 * Judges the maximum level by the capped experience, without comparing levels.
 */
namespace PexloGames;

public partial class ExperienceBasedLeveller
{
    public bool IsAtMaxLevel => XPIsCapped;
}
