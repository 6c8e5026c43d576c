/*
 * Binds one canister item to a button and shows its supply. SetTamingItem has to run before
 * RefreshButtonState, which reads TamingItem. After that, supply events keep the number and the
 * clickable state current, but halo, lock and grey look change only when RefreshButtonState is
 * called.
 */
namespace PexloGames;

/// <summary>The button of one kind of canister, with the number that the player has.</summary>
public sealed class TamingItemButton : Component
{
    const float chosenHalo = 1;

    public Button useItemButton = null!;
    public Sprite itemSprite = null!;
    public Label itemAmountLabel = null!, itemLabel = null!;
    /// <summary>Shown if the player does not know the recipe yet.</summary>
    public Sprite lockIcon = null!;
    public IconEffectGrayscale grayscaleEffect = null!;
    public IconEffectSpriteSwap spriteSwapEffect = null!;

    bool isUnlocked;

    public Button Button => useItemButton;
    public CraftableItem TamingItem { get; private set; } = null!;

    public void SetTamingItem(CraftableItem craftable)
    {
        TamingItem = craftable;
        // Only a recipe that is found and not unlocked counts as locked. An item without a recipe
        // counts as unlocked.
        isUnlocked = CraftingData.Instance?.Recipes.GetItemRecipe(craftable.Craftable) is not { Unlocked: false };
        itemLabel.text = craftable.AssetName;
        itemSprite.sprite = craftable.SpriteName;
        Hear(craftable.SupplyAmountChanged, UpdateItemAmountLabel);
        UpdateItemAmount(craftable.Amount);
    }

    public void RefreshButtonState(CraftableItem? selectedItem)
    {
        // A selected canister that has run out does not count as chosen, so it loses its halo and
        // turns grey.
        bool isThere = TamingItem.Amount > 0, isChosen = isThere && TamingItem == selectedItem;
        itemLabel.halo = isChosen ? chosenHalo : 0;
        // Someone who owns 2 canisters without knowing the recipe sees no lock; it appears at 0.
        lockIcon.Object.ActiveSelf = !isThere && !isUnlocked;
        grayscaleEffect.SetActive(!isThere, isImmediate: true);
        spriteSwapEffect.SetActive(isChosen);
    }

    void UpdateItemAmountLabel(object? sender, SupplyEventArgs change)
    {
        // A change without updateLabels leaves the button's Enabled as it was, too.
        if (change.updateLabels) UpdateItemAmount(change.Amount);
    }

    void UpdateItemAmount(int amount)
    {
        itemAmountLabel.text = Terms.Number(amount);
        useItemButton.Enabled = amount > 0;
    }
}
