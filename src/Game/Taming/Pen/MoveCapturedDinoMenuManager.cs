namespace PexloGames;

/// <summary>Asks whether a dinosaur shall move from the pen into a habitat.</summary>
public sealed class MoveCapturedDinoMenuManager : Component
{
    public SystemDialogPopup dialogPanel = null!;

    /// <summary>If there is no room, the player may want to make some.</summary>
    public HabitatUpgrades habitatRecipeDict = null!;

    public Dino? clickedDino { get => field.Alive(); set; }

    static HabitatManager Homes => HabitatManager.Instance;

    protected override void OnStarted()
    {
        dialogPanel.AddAcceptCallback(PerformYesButtonActions);
        dialogPanel.AddDeclineCallback(dialogPanel.Hide);
    }

    void PerformYesButtonActions()
    {
        dialogPanel.Hide();
        if (clickedDino is not { } dino) return;

        if (Homes.TryMoveToHabitat(dino))
        {
            dino.TellWhereItWent("{DINO} has a new home");
            return;
        }
        UIFramework.Instance?.ShowInfo("There is no available habitat");
        OfferRoom(dino.characterData.GetHabitatForChar());
    }

    /// <summary>The next level of a habitat of that class, or else a new one. While one grows, he only has to wait.</summary>
    void OfferRoom(HabitatClass habitatClass)
    {
        var habitat = Homes.builtHabitatsInScene.Find(one => one.habitatClass == habitatClass && one.IsHabitatAbleToUpgrade());
        if (habitat.Alive() is not { } small)
        {
            if (Homes.CanBuildHabitat()) Offer(CraftingData.Instance?.Recipes.GetHabitatRecipe(habitatClass));
        }
        else if (!small.IsUpgrading)
        {
            Homes.lastSelectedBuildableHabitatNode = small.habitatBuildNode;
            Offer(habitatRecipeDict.GetUpgradeRecipe(habitatClass, (int)small.habitatLevel));
        }
    }

    static void Offer(CraftingRecipe? recipe)
    {
        if (recipe is not null) Homes.craftingUI?.ShowUIIfRecipeVisible(recipe.ID, null, null);
    }
}
