namespace PexloGames;

/// <summary>Crafting: it begins when the player has opened the crafting screen, and brings him back into the world.</summary>
public sealed class CraftTutorial : InSceneTutorial
{
    public CraftingUI craftingUI = null!;
    public CraftingRecipe recipeToCraft = null!;

    public override void StartTutorial()
    {
        if (MainSceneUIManager.Instance is not { } ui) return;

        ui.OnViewChanged -= OnViewChanged;
        if (ui.CurrentViewName == ViewNames.Crafting) Begin();
        else ui.OnViewChanged += OnViewChanged;
    }

    public override void RaiseTutorialFinished()
    {
        StopWaiting();
        MainSceneUIManager.Instance?.ChangeView(ViewNames.Follow);
        base.RaiseTutorialFinished();
    }

    /// <summary>It may still wait for the crafting screen.</summary>
    public override void Disable()
    {
        StopWaiting();
        base.Disable();
    }

    [ByName] public void ShowNeededRecipe() => craftingUI.ShowIngredientRecipe(recipeToCraft);

    protected override void OnDestroyed() => StopWaiting();

    void StopWaiting() => MainSceneUIManager.Instance?.OnViewChanged -= OnViewChanged;

    void OnViewChanged(ViewNames? previous, ViewNames? shown)
    {
        if (shown != ViewNames.Crafting) return;

        StopWaiting();
        Begin();
    }

    void Begin()
    {
        if (CraftingUI.Tabs.TryGetValue(recipeToCraft.RecipeCategory, out int tab)) craftingUI.tabSwitcher.GoToTab(tab);
        base.StartTutorial();
    }
}
