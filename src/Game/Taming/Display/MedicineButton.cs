/*
 * Follows the supply of one medicine and redraws amount, lock and healing label when it changes.
 * SetMedicine may be called again to show another medicine. The dinosaur comes from the HealingUI,
 * which has to call RefreshButtonState when it shows another one.
 */
namespace PexloGames;

/// <summary>A button for one kind of medicine, with the amount and the health that it would give to the dinosaur that is shown.</summary>
public sealed class MedicineButton : Component
{
    const float fadedAlpha = 0.5f;

    public Label quantityLabel = null!, healingAmountLabel = null!;

    /// <summary>Shown if the player has none and does not know the recipe.</summary>
    public Sprite iconSprite = null!, lockIcon = null!;
    public IconEffectGrayscale grayscaleEffect = null!;
    public Button button = null!;

    HealingUI healingUI = null!;
    int medicineTier;
    bool showAmountLabel;

    public Button Button => button;
    public CraftableItem? Medicine { get; private set; }

    public void SetMedicine(int tier, CraftableItem med, HealingUI healingUI, bool showLabel)
    {
        // Has to come before Medicine is replaced, or changes of the old medicine would still
        // write their amount here.
        Unhear(Medicine?.SupplyAmountChanged, ShowNewAmount);
        Medicine = med;
        medicineTier = tier;
        this.healingUI = healingUI;
        showAmountLabel = showLabel;
        Hear(med.SupplyAmountChanged, ShowNewAmount);
        iconSprite.sprite = med.SpriteName;
        ShowAmount(med.Amount);
        RefreshButtonState();
    }

    public void RefreshButtonState()
    {
        // Without a dinosaur only the icon and the amount are up to date; lock and clickability
        // stay as they were.
        if (Medicine is not { } medicine || healingUI.DinoToHeal is not { dinoBlueprint: { } record } dino) return;

        // Stock outweighs the recipe: two doses without a known recipe leave the button open, and
        // so does no dose with an unlocked recipe. Only when both are missing is it locked.
        bool isThere = medicine.Amount > 0, isLocked = !isThere && DinoHealer.RecipeOf(medicine) is not { Unlocked: true };
        healingAmountLabel.text = "+" + Terms.Measure(DinoHealer.GetHealingAmount(medicineTier, record), "HP");
        healingAmountLabel.Object.ActiveSelf = showAmountLabel && !isLocked;
        // Full strength means that a dose would help now; it fades without stock or at full
        // health.
        healingAmountLabel.alpha = isThere && dino.HealthNotFull() ? 1 : fadedAlpha;
        quantityLabel.Object.ActiveSelf = !isLocked;
        lockIcon.Object.ActiveSelf = isLocked;
        grayscaleEffect.SetActive(isLocked, isImmediate: true);
        button.ToggleClickability(!isLocked);
    }

    void ShowNewAmount(object? sender, SupplyEventArgs change)
    {
        ShowAmount(change.Amount);
        RefreshButtonState();
    }

    void ShowAmount(int amount) => quantityLabel.text = "x" + Terms.Number(amount);
}
