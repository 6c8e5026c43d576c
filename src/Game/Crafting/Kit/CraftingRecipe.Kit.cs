/*
 * Lets callers read the upgrade level only, while the daily quest flag can also be written through
 * its public field.
 */
namespace PexloGames;

public partial class CraftingRecipe
{
    public bool allowInDailyQuest;

    public int UpgradeLevel => upgradeLevel;
    public bool AllowInDailyQuest => allowInDailyQuest;
}
