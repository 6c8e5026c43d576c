namespace PexloGames;

/// <summary>
/// Offers to buy missing supplies with gems. What the player already has of the price is taken as well. The popup destroys itself
/// after it closes.
/// </summary>
public sealed class NeedMoreCurrencyPopup : PopupWindow
{
    const string DEFAULT_SPRITE_NAME = "gems_blue";
    const float fadeSeconds = 0.1f, darkenSeconds = 0.33f, dark = 0.5f, darkest = 0.85f, secondsToLeave = 2, lineOfMissing = 62, lineOfWords = 24;

    public Panel windowPanel = null!;

    /// <summary>The dark layer behind the popup.</summary>
    public Sprite screenFill = null!, supplySprite = null!;
    public DynamicLocalizedUILabel headerLabel = null!, bodyLabel = null!;
    public Label costLabel = null!;

    /// <summary>The resources of which there are too few, if several are needed.</summary>
    public CraftingIngredientParent missingThings = null!;

    /// <summary>Tells how the player can make or earn what he lacks.</summary>
    public Label makeOneLabel = null!;
    public Button spendButton = null!, closeButton = null!;
    public Supply gems = null!;

    Supply? supplyToUse;
    SupplyRequirementsDictionary? price;
    int recipeID = -1;
    Action? actionToPerformWhenSpent, actionToPerformWhenClosed;
    Func<bool>? isStillPossible;

    bool isPaid;

    public Signal<object?, SpendEventArgs> GemsSpentForCurrency { get; } = new();

    public int gemCost { get; private set; }

    CraftingRecipe? Recipe => recipeID < 0 ? null : CraftingData.Instance?.Recipes.GetRecipe(recipeID);

    /// <summary>The gems for an amount of a supply. A crafted item costs as much as its ingredients.</summary>
    public static int CalculateGemCostForSupply(Supply supply, int amountNeeded)
    {
        if (supply is CraftableItem { IsRawResource: false } item && CraftingData.Instance?.Recipes.GetItemRecipe(item.Craftable) is { } recipe)
            return amountNeeded * GemCostForRecipe(recipe.ingredients);
        if (supply.AmountPerGem > 0) return SupplyExchangeHandler.GetGemCostForSupplyAmount(supply, amountNeeded);

        Debug.LogError($"No amount per gem set for {supply.AssetName}");
        return 0;
    }

    public static int GemCostForRecipe(SupplyRequirementsDictionary recipeRequirements) =>
        recipeRequirements.Sum(entry => CalculateGemCostForSupply(entry.Key, entry.Value));

    /// <param name="resources">All that is asked for, whether the player has it or not.</param>
    public void Initialise(Action? actionToPerform, Action? actionToPerformWhenClosed, Supply? supply, int cost, string bodyTerm,
        SupplyRequirementsDictionary? resources, int recipeID, Func<bool>? isStillPossible)
    {
        this.isStillPossible = isStillPossible;
        actionToPerformWhenSpent = actionToPerform;
        this.actionToPerformWhenClosed = actionToPerformWhenClosed;
        supplyToUse = supply;
        this.recipeID = recipeID;
        price = resources ?? (supply is not null && recipeID < 0 ? new() { [supply] = cost } : null); // with a recipe, the supply is what is bought

        int missing = supply is null ? 0 : Math.Max(0, cost - supply.Amount);
        gemCost = missing > 0 ? CalculateGemCostForSupply(supply!, missing) : 0;
        if (resources is not null) gemCost += GemCostForRecipe(Till.Missing(resources));
        gemCost = Math.Max(gemCost, 1);
        costLabel.text = Terms.Number(gemCost);

        if (resources is null && supply is not null) Describe(supply, missing, bodyTerm);
        else Describe(bodyTerm, resources);

        spendButton.Clicks.Set(() =>
        {
            spendButton.Clicks.Clear();
            SpendGems();
        });
        closeButton.Clicks.Set(Hide);
        Hear(Closed, Leave);
    }

    public override void Show()
    {
        Debug.Log("open popup");
        windowPanel.alpha = screenFill.alpha = 0;
        Tweens.Kill(Id);
        Tweens.Sequence().As(Id)
            .Insert(0, windowPanel.FadeTo(1, fadeSeconds))
            .Insert(0, screenFill.FadeTo(dark, fadeSeconds))
            .Append(screenFill.FadeTo(darkest, darkenSeconds));
        base.Show();
    }

    protected override void OnDestroyed()
    {
        Tweens.Kill(Id);
        base.OnDestroyed();
    }

    void Describe(Supply supply, int missing, string bodyTerm)
    {
        string name = supply.AssetName, many = name + "s";
        supplySprite.sprite = supply.SpriteName;
        headerLabel.SetTextFromTerm("SUPPLY", Translated(name is "Food" or "Silver" ? name.ToLowerInvariant() : many), "DialogueHeader_NeedMoreSupply");
        bodyLabel.SetTextFromTerm([new() { name = "SUPPLY", value = many }, new() { name = "AMOUNT", value = Terms.Number(missing) }],
            bodyTerm);
        if (supply is CraftableItem { IsRawResource: false } item && CraftingData.Instance?.Recipes.GetItemRecipe(item.Craftable) is { } recipe) TellHowToMake(recipe);
        else TellHowToEarn([supply]);
    }

    /// <summary>The question before it takes two lines, so everything below moves down.</summary>
    void TellHowToEarn(IEnumerable<Supply> missing)
    {
        var purse = SupplyContainer.Instance;
        if (missing.FirstOrDefault(supply => supply == purse.Gold || supply == purse.Meat) is not { } earned) return;

        makeOneLabel.Object.ActiveSelf = true;
        makeOneLabel.top += lineOfWords;
        missingThings.Object.Get<Widget>()!.top += lineOfWords;
        windowPanel.Object.Get<Widget>()!.height += lineOfWords;
        DynamicLocalizedUILabel.On(makeOneLabel).SetTextFromTerm(
            earned == purse.Gold ? "Every new rank brings silver, and so does every dinosaur you sell" : "Wild dinosaurs leave you food when you beat them");
    }

    void TellHowToMake(CraftingRecipe recipe)
    {
        makeOneLabel.Object.ActiveSelf = true;
        var words = DynamicLocalizedUILabel.On(makeOneLabel);
        if (recipe.Unlocked)
        {
            words.SetTextFromTerm("Or gather this, and make them yourself:");
            List(recipe.Ingredients);
        }
        else if (recipe.FirstStep is { } research)
            words.SetTextFromTerm("RESEARCH", Terms.Say(research.AssetName), "MakeAfterResearch");
        else makeOneLabel.Object.ActiveSelf = false;
    }

    void Describe(string bodyTerm, SupplyRequirementsDictionary? resources)
    {
        var lacking = new SupplyRequirementsDictionary();
        foreach (var supply in Till.Missing(resources).Keys) lacking[supply] = resources![supply];
        List(lacking);
        supplySprite.sprite = Recipe?.SpriteName ?? DEFAULT_SPRITE_NAME;
        headerLabel.SetTextFromTerm("SUPPLY", Translated("Resources"), "DialogueHeader_NeedMoreSupply");
        bodyLabel.SetTextFromTerm(bodyTerm);
        TellHowToEarn(lacking.Keys);
    }

    void List(SupplyRequirementsDictionary things)
    {
        missingThings.ShowRecipeIngredients(things);
        windowPanel.Object.Get<Widget>()!.height += MathF.Ceiling((float)things.Count / missingThings.ingredientsGrid.perLine) * lineOfMissing;
    }

    static string Translated(string name) => Terms.Translation(name) ?? name;

    void SpendGems()
    {
        if (isStillPossible?.Invoke() == false)
        {
            Hide();
            return;
        }
        isPaid = Till.Pay(price, gems, gemCost, () =>
        {
            isPaid = true;
            SoundManager.Instance?.PlaySpendGems();
            Hide();
            actionToPerformWhenSpent?.Invoke();
            if ((Recipe?.AssetName ?? supplyToUse?.AssetName) is { } source) GemsSpentForCurrency.Raise(this, new(source, gemCost));
        });
        if (isPaid) return;

        Hide();
        OversightModel.Instance.ShowInfo("Not enough gems!"); // last, because whoever opened it may have something to say when it closes
    }

    /// <summary>Runs the action for closing even if the popup was closed from outside, because whoever opened it may have paused the game.</summary>
    void Leave()
    {
        spendButton.Clicks.Clear(); // it can still be seen and pressed for a moment
        SoundManager.Instance?.PlayBackButton();
        Objects.Destroy(Object, secondsToLeave);
        if (!isPaid) actionToPerformWhenClosed?.Invoke();
    }
}
