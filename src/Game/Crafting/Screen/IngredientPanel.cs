using System.Globalization;

namespace PexloGames;

/// <summary>How much of one thing is needed, and how much the player has.</summary>
public sealed class IngredientPanel : Component
{
    /// <summary>Of the numbers, when there is too little and when there is enough.</summary>
    public string NeedMoreColourCode = "FFFFFFFF", HaveEnoughColorCode = "FFFFFFFF";

    public Sprite Icon = null!;
    public Label NameLabel = null!, AmountLabel = null!;

    Supply? ingredient;
    int needAmount;

    /// <summary>Without an ingredient it is hidden.</summary>
    public void SetIngredient(Supply? ingredient, int need)
    {
        this.ingredient?.SupplyAmountChanged -= UpdateIngredientQuantity;
        (this.ingredient, needAmount) = (ingredient, need);
        Object.ActiveSelf = ingredient is not null;
        if (ingredient is null) return;

        ingredient.SupplyAmountChanged += UpdateIngredientQuantity;
        Icon.sprite = ingredient.SpriteName;
        DynamicLocalizedUILabel.On(NameLabel).SetTextFromTerm(ingredient.AssetName);
        AmountLabel.text = FormatLabel(ingredient.Amount, need);
    }

    /// <summary>Who has enough need not know how much more he has.</summary>
    public string FormatLabel(int haveCount, int needCount) => haveCount < needCount
        ? string.Create(CultureInfo.InvariantCulture, $"[{NeedMoreColourCode}]{haveCount}[-] / {needCount}")
        : string.Create(CultureInfo.InvariantCulture, $"[{HaveEnoughColorCode}]{needCount} / {needCount}[-]");

    protected override void OnDestroyed() => ingredient?.SupplyAmountChanged -= UpdateIngredientQuantity;

    void UpdateIngredientQuantity(object? sender, SupplyEventArgs change) => AmountLabel.text = FormatLabel(change.Amount, needAmount);
}
