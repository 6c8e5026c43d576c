namespace PexloGames;

public partial class CraftingRecipe
{
    public int UpgradeLevel => upgradeLevel;
    public bool AllowInDailyQuest => allowInDailyQuest;
}
