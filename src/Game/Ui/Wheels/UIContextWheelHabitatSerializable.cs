/*
 * Runs the wheel of one habitat place, from which the player can enlarge or sell the habitat or
 * open the choice of a new one. habitatEntranceManager links the wheel to both the sign and the
 * built habitat. It has to be set before InitButtonAction, which listens to its HabitatUpgraded
 * signal to keep the upgrade button current. Opening refreshes that button too, and closing brings
 * the sign back.
 */
namespace PexloGames;

/// <summary>The actions for a habitat. The wheel replaces the sign at the entrance while it is open.</summary>
public sealed partial class UIContextWheelHabitatSerializable : UIContextWheelSerializable
{
    const float secondsBeforeSale = 0.5f;

    public UpgradeHabitatButton? upgradeButton;

    /// <summary>The sign of the habitat that it belongs to now.</summary>
    public HabitatEntranceManager? habitatEntranceManager
    {
        get => field.Alive();
        set
        {
            // The field still holds the old sign here, so its signal must be dropped before the
            // assignment. The new sign is not heard until InitButtonAction runs.
            Unhear(field.Alive()?.HabitatUpgraded, UpdateUpgradeButtonState);
            field = value;
        }
    }

    public override void Toggle()
    {
        // Showing still has its old value. For a closed wheel this shows the sign, which stays if
        // the needs refuse the opening; otherwise ShowChildren hides it.
        habitatEntranceManager?.ShowUI(!Showing);
        base.Toggle();
    }

    public override void ShowChildren()
    {
        habitatEntranceManager?.ShowUI(false);
        UpdateUpgradeButtonState();
        base.ShowChildren();
    }

    public override void HideChildren()
    {
        habitatEntranceManager?.ShowUI(true);
        Object.GetAbove<HabitatContextWheelUnit>()?.uIFollowHide.hijackObject = null;
        base.HideChildren();
    }

    public override void InitButtonAction()
    {
        base.InitButtonAction();
        HearWhileOn(habitatEntranceManager?.HabitatUpgraded, UpdateUpgradeButtonState);
    }

    [ByName]
    public void UpgradeHabitat()
    {
        if (habitatEntranceManager?.builtHabitat is not { } habitat) return;

        // A running upgrade is tested before the next level, so the player gets that message even
        // if no larger habitat exists.
        if (habitat.IsUpgrading) Tell.Player("This habitat is being enlarged already");
        else if (habitat.habitatData.NextLevel is not { } recipe) Tell.Player("No habitat is larger than this one");
        else
        {
            Hide();
            HabitatManager.Instance.craftingUI.Alive()?.ShowUIIfRecipeVisible(recipe.ID, null, null);
        }
    }

    [ByName]
    public void ShowSaleStableDialogue()
    {
        if (TutorialManager.RefusesBeginner()) return;

        Hide();
        // The wheel is already hidden at this point, so it closes even if no dialog can be made.
        // The callbacks below keep this local habitat, so accepting sells the one named in the
        // dialog, even if the wheel has since moved to another sign.
        if (habitatEntranceManager?.builtHabitat is not { } habitat || UIFramework.Instance is not { } framework
            || framework.SpawnDialogPopup(framework.systemConfirmPopup) is not { } dialog)
            return;

        dialog.SetHeaderTerm("Sell Habitat");
        string warning = habitat.IsEmpty ? "" : "\n" + Terms.Say("Its dinosaurs go to the pen, and may escape.");
        string name = Terms.Say(CraftingData.Instance?.Recipes.GetHabitatRecipe(habitat.habitatClass)?.AssetName ?? "Habitat");
        dialog.SetBodyTerm(Terms.Say("Are you sure you want to sell your {LEVEL} Class {CLASS} Habitat for {AMOUNT} Silver ?",
            ("LEVEL", habitat.habitatLevel), ("CLASS", habitat.habitatClass), ("AMOUNT", habitat.GetHabitatValue()), ("NAME", name)) + warning);
        dialog.AcceptOnlyByClick();
        dialog.SetAcceptButtonTerm("Sell");
        dialog.SetDeclineButtonTerm("Cancel");
        dialog.AddAcceptCallback(() =>
        {
            // The dialog hides at once, while the sale follows half a second later.
            After(Wait.Seconds(secondsBeforeSale), () => DinoSellHandler.Instance?.SellHabitat(habitat));
            dialog.Hide();
        });
        dialog.AddDeclineCallback(dialog.Hide);
    }

    /// <summary>Opens the choice of habitats for a free place.</summary>
    [ByName]
    public void ShowBuildPopup()
    {
        Hide();
        PopupReferenceContainer.Instance?.ShowPopup(POPUPS.habitatCraftingPopup);
    }

    /// <summary>Whoever opens it again right after he has sold the habitat sees it go with the sign.</summary>
    protected override void Tick()
    {
        base.Tick();
        if (Showing && habitatEntranceManager is null) Hide();
    }

    void UpdateUpgradeButtonState()
    {
        // Without a built habitat the button keeps its former details.
        if (habitatEntranceManager?.builtHabitat is { } habitat) upgradeButton.Alive()?.SetUpgradeDetails(habitat);
    }
}
