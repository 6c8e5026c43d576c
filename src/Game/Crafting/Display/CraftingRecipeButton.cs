namespace PexloGames;

/// <summary>A button for one recipe.</summary>
public sealed class CraftingRecipeButton : Component
{
    public CraftingRecipe recipe = null!;

    /// <summary>Shows the price.</summary>
    public Label? costLabel;

    /// <summary>Shows while research is missing, and to beginners, who can't build yet.</summary>
    public SceneObject? lockSign;

    public Signal<CraftingRecipe> OnRecipeButtonPressed { get; } = new();

    protected override void OnCreated() => Object.Get<Button>()!.Clicks.Add(() => OnRecipeButtonPressed.Raise(recipe));

    protected override void OnEnabled() => lockSign.Alive()?.ActiveSelf = !recipe.Unlocked || TutorialManager.IsBeginner;

    protected override void OnStarted()
    {
        if (costLabel.Alive() is { } cost) NumberDisplayLabel.Show(cost, recipe.GoldCost);
    }
}
