/*
 * Builds and updates one card on the crafting page. CraftingUI creates the card and calls
 * InitialisePanel first, because the other methods read the recipe stored there. RefreshPanel
 * works out whether the recipe is unlocked and can be called again later, while the amount follows
 * events of the supply or tool. For research, a routine writes the remaining time into the same
 * label. A click goes to CraftingUI, which calls back to mark the card as selected.
 */
using System.Globalization;
using System.Text;

namespace PexloGames;

/// <summary>The card of a recipe: its result, the number that the player has, and what is missing to unlock it.</summary>
public sealed partial class RecipePanel : Component
{
    const string researchIcon = "sign/flask";
    const float selectedScale = 1.05f, selectSeconds = 0.33f, secondsBetweenTimes = 5;

    /// <summary>The number that the player has, or the time until the research is finished.</summary>
    public Label quantityLabel = null!;
    public Sprite sprite = null!;
    public RecipeGround ground = null!;
    public Label nameLabel = null!, tierLabel = null!;

    /// <summary>Shown on saddles, with the icon of the species, and on research.</summary>
    public Sprite typeBadge = null!, typeIcon = null!;
    public Label rankReqLabel = null!;
    public Sprite rankReqIcon = null!, lockedIcon = null!, tickIcon = null!;
    public Sprite selectedFrame = null!, deselectedFrame = null!;

    CraftingRecipe recipe = null!;
    /// <summary>
    /// Set while a time remains to be written. WriteTime clears it at the end, so OnEnabled does
    /// not start the countdown again for finished research.
    /// </summary>
    TimeDelay? researchTimeDelay { get => field.Alive(); set; }
    Routine? writingTime;

    public int RecipeID => recipe.ID;
    public int TabNum { get; private set; }

    /// <summary>True if the player can craft it.</summary>
    public bool Unlocked { get; private set; }

    /// <summary>The order of the cards: unlocked ones first, then by tier.</summary>
    public (bool IsLocked, int Tier, int ID) Place => (!Unlocked, recipe.ItemTier, recipe.ID);

    public void InitialisePanel(CraftingUI ui, CraftingRecipe recipe, int tabNum)
    {
        this.recipe = recipe;
        TabNum = tabNum;
        Object.Name = recipe.AssetName;
        sprite.sprite = recipe.SpriteName;
        DynamicLocalizedUILabel.On(nameLabel).SetTextFromTerm(recipe.AssetName);
        RefreshPanel();
        ShowQuantity();
        ShowTier();
        Object.Get<Button>()!.Clicks.Add(() => ui.SelectRecipe(recipe.ID, this));
    }

    public void RefreshPanel()
    {
        var needed = recipe.unlockRequirements;
        // Met requirements count even if the recipe itself is not yet marked as unlocked. Place
        // depends on this value, so the grid must be sorted again after a change, as CraftingUI
        // does with RefreshTabs.
        Unlocked = recipe.Unlocked || needed.CheckIfRequirementsMet();
        sprite.Object.Get<IconEffectGrayscale>()?.SetActive(!Unlocked, isImmediate: true);
        ground.Show(recipe);
        // A locked card shows either the rank or the lock. With a rank prerequisite of 5 it shows
        // the rank icon and "5", even if research is missing too.
        bool asksForRank = !Unlocked && needed.HasPlayerLevelPrerequisite;
        lockedIcon.Object.ActiveSelf = !Unlocked && !asksForRank;
        rankReqIcon.Object.ActiveSelf = asksForRank;
        rankReqLabel.text = asksForRank ? needed.PlayerLevelPrerequisite.ToString(CultureInfo.InvariantCulture) : "";
    }

    /// <summary>Shows the time that the research still needs, and then that it is ready.</summary>
    public void SetTimeDelay(TimeDelay timeDelay)
    {
        researchTimeDelay = timeDelay;
        // Two routines would otherwise write to the same label. On an inactive card none is
        // started here; OnEnabled does it from the stored delay.
        Stop(writingTime);
        if (Object.IsActive) writingTime = Start(WriteTime());
    }

    public void SelectPanel() => ShowSelected(true);
    public void DeselectPanel() => ShowSelected(false);

    /// <summary>Empty for numbers below 1.</summary>
    public static string IntToRomanNumeral(int number)
    {
        (int Value, string Letters)[] digits =
            [(1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"), (50, "L"), (40, "XL"), (10, "X"), (9, "IX"), (5, "V"), (4, "IV"),
                (1, "I")];

        var text = new StringBuilder();
        // The values must stay in descending order, with pairs such as IV before the smaller
        // letters. So 14 takes X, leaving 4, and then IV, giving "XIV".
        foreach (var (value, letters) in digits)
            for (; number >= value; number -= value) text.Append(letters);
        return text.ToString();
    }

    /// <summary>In whole hours, or in whole minutes if it is less than an hour.</summary>
    public static string ShortTime(TimeSpan left) => left.TotalMinutes switch
    {
        >= 60 => Terms.Measure((int)left.TotalHours, "h"),
        >= 1 => Terms.Measure((int)left.TotalMinutes, "m"),
        _ => "<" + Terms.Measure(1, "m"),
    };

    protected override void OnEnabled()
    {
        if (researchTimeDelay is not null) writingTime = Start(WriteTime());
    }

    protected override void OnDestroyed() => Tweens.Kill(Id);

    void ShowQuantity()
    {
        var crafting = CraftingData.Instance!;
        // Cleared first, because a type without a matching branch below, such as a habitat, shows
        // neither number nor tick.
        tickIcon.Object.ActiveSelf = false;
        quantityLabel.text = "";
        // The "or" belongs to the type pattern, so the item lookup applies to both types.
        if (recipe.RecipeType is RecipeType.ITEM or RecipeType.QUEST && crafting.CraftingResourcesAndCraftables.GetItem(recipe.Item) is { } made)
        {
            Hear(made.SupplyAmountChanged, UpdateQuantityLabel);
            WriteQuantity(made.Amount);
        }
        else if (recipe.RecipeType == RecipeType.TOOL && crafting.Tools.Tools.GetValueOrDefault(recipe.ToolType) is { } held)
        {
            Hear(held.OnToolAmountChanged, UpdateToolQuantity);
            // The event reports later changes, so the present number is written by hand.
            UpdateToolQuantity(held.GetNumberOfTools(recipe.ToolTier), recipe.ToolTier);
        }
        else if (recipe.RecipeType == RecipeType.RESEARCH && crafting.Research.GetResearchTimeDelay(recipe.ResearchID) is { } delay) SetTimeDelay(delay);
    }

    void ShowTier()
    {
        tierLabel.text = IntToRomanNumeral(recipe.ItemTier);
        bool isResearch = recipe.RecipeType == RecipeType.RESEARCH, isSaddle = recipe.RecipeCategory == RecipeCategory.SADDLE;
        typeBadge.Object.ActiveSelf = isResearch || isSaddle;
        typeIcon.sprite = isResearch ? researchIcon : isSaddle ? recipe.SpriteName.Replace("saddle", "thumb", StringComparison.Ordinal) : "";
    }

    void UpdateQuantityLabel(object? sender, SupplyEventArgs change) => WriteQuantity(change.Amount);

    void WriteQuantity(int amount) => quantityLabel.text = "x" + Terms.Number(amount);

    /// <summary>A tool is only marked as owned, because nobody needs two.</summary>
    void UpdateToolQuantity(int amount, int tier)
    {
        // The event also passes a tier, and changes to other tiers must not overwrite this card's
        // number.
        if (tier != recipe.ToolTier) return;

        tickIcon.Object.ActiveSelf = amount > 0;
        // Three tools give "x1", none gives "x0".
        WriteQuantity(Math.Min(amount, 1));
    }

    IEnumerator<Wait> WriteTime()
    {
        // The time is checked every five real seconds, so the tick can appear up to about that
        // much after completion.
        while (researchTimeDelay is { } delay && !TimeProvider.TimeHasPassed(delay.CompletionTime))
        {
            quantityLabel.text = ShortTime(delay.Left);
            yield return Wait.RealSeconds(secondsBetweenTimes);
        }
        quantityLabel.text = "";
        tickIcon.Object.ActiveSelf = true;
        researchTimeDelay = null;
    }

    void ShowSelected(bool isSelected)
    {
        selectedFrame.Object.ActiveSelf = isSelected;
        deselectedFrame.Object.ActiveSelf = !isSelected;
        // Ends a scaling still in progress, so that quick changes of selection do not leave two
        // tweens pulling at the same sprite.
        Tweens.Kill(Id);
        sprite.Object.ScaleTo(isSelected ? selectedScale : 1, selectSeconds).With(Ease.InOutCirc).As(Id);
    }
}
