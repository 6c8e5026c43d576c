namespace PexloGames;

/// <summary>Asks whether a dinosaur shall move from the pen into a habitat.</summary>
public sealed class MoveCapturedDinoMenuManager : Component
{
    public SystemDialogPopup dialogPanel = null!;

    /// <summary>If there is no room, the player may want to make some.</summary>
    public HabitatUpgrades habitatRecipeDict = null!;

    public Dino? clickedDino { get => field.Alive(); set; }

    protected override void OnStarted()
    {
        dialogPanel.AddAcceptCallback(PerformYesButtonActions);
        dialogPanel.AddDeclineCallback(dialogPanel.Hide);
    }

    void PerformYesButtonActions()
    {
        dialogPanel.Hide();
        if (clickedDino is not { } dino || HabitatManager.Instance.TryMoveToHabitat(dino)) return;

        var recipe = habitatRecipeDict.GetUpgradeRecipe(dino.characterData.GetHabitatForChar(), 0);
        if (recipe is not null) HabitatManager.Instance.craftingUI?.ShowUIIfRecipeVisible(recipe.ID, null, null);
    }
}
