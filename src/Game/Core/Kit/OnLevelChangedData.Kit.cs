/*
 * Records at creation whether the new level is exactly the maximum.
 */
namespace PexloGames;

public partial class OnLevelChangedData
{
    public readonly bool reachedMaxLevel = newLevel == maxLevel;
}
