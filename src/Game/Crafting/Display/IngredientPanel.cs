namespace PexloGames;

/// <summary>One ingredient with the amount that is needed and the amount that the player has.</summary>
public sealed class IngredientPanel : Component
{
    /// <summary>The colours of the numbers if there is too little, and if there is enough.</summary>
    public string NeedMoreColourCode = "FFFFFFFF", HaveEnoughColorCode = "FFFFFFFF";

    public Sprite Icon = null!;
    public Label NameLabel = null!, AmountLabel = null!;

    Supply? ingredient;
    int needAmount;

    /// <summary>Without an ingredient the panel is hidden.</summary>
    public void SetIngredient(Supply? ingredient, int need)
    {
        Unhear(this.ingredient?.SupplyAmountChanged, UpdateIngredientQuantity);
        this.ingredient = ingredient;
        needAmount = need;
        Object.ActiveSelf = ingredient is not null;
        if (ingredient is null) return;

        Hear(ingredient.SupplyAmountChanged, UpdateIngredientQuantity);
        Icon.sprite = ingredient.SpriteName;
        DynamicLocalizedUILabel.On(NameLabel).SetTextFromTerm(ingredient.AssetName);
        AmountLabel.text = FormatLabel(ingredient.Amount, need);
    }

    /// <summary>If the player has enough, only the needed amount is shown.</summary>
    public string FormatLabel(int haveCount, int needCount) => haveCount < needCount
        ? $"[{NeedMoreColourCode}]{Terms.Number(haveCount)}[-] / {Terms.Number(needCount)}"
        : $"[{HaveEnoughColorCode}]{Terms.Number(needCount)} / {Terms.Number(needCount)}[-]";

    void UpdateIngredientQuantity(object? sender, SupplyEventArgs change) => AmountLabel.text = FormatLabel(change.Amount, needAmount);
}
