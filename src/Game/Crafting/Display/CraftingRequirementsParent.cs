namespace PexloGames;

/// <summary>The list of what the player has to achieve before he can make something. A click leads to the research that comes first.</summary>
public sealed class CraftingRequirementsParent : Component
{
    public Label requirementsLabel = null!, playerLevelLabel = null!;
    public SceneObject playerLevelParent = null!;

    /// <summary>Shown while a click leads on.</summary>
    public SceneObject? arrow;

    CraftingRecipe? next;

    /// <summary>Raised with the research to which the player wants to go.</summary>
    public Signal<CraftingRecipe> Followed { get; } = new();

    public void SetRequirements(CraftingRecipe recipe)
    {
        Show(recipe.MissingResearch, recipe.FirstStep);

        var needed = recipe.unlockRequirements;
        bool asksForRank = needed.HasPlayerLevelPrerequisite && needed.PlayerLevelPrerequisite > OversightModel.Instance.PlayerXpBank.PlayerLevel;
        playerLevelParent.ActiveSelf = asksForRank;
        if (asksForRank) playerLevelLabel.text = Terms.Say("Requires Rank {0}", ("0", needed.PlayerLevelPrerequisite));
    }

    /// <summary>Asks for finished research to be completed, because no other can begin before.</summary>
    public void AskToComplete(CraftingRecipe finished)
    {
        Show([finished], finished);
        playerLevelParent.ActiveSelf = false;
    }

    protected override void OnCreated() => Object.Get<Button>()?.Clicks.Add(() =>
    {
        if (next is { } research) Followed.Raise(research);
    });

    void Show(List<CraftingRecipe> research, CraftingRecipe? first)
    {
        next = first;
        arrow.Alive()?.ActiveSelf = first is not null;
        Object.Get<WidgetCollider>()?.Enabled = first is not null;
        requirementsLabel.Object.ActiveSelf = research.Count > 0;
        DynamicLocalizedUILabel.On(requirementsLabel).SetText(string.Join('\n', research.Select(Line)));
    }

    static string Line(CraftingRecipe research)
    {
        bool isReady = CraftingData.Instance!.Research.ReadyToComplete(research.ResearchID);
        return Terms.Say(isReady ? "Complete {RESEARCH}" : "Research {RESEARCH}", ("RESEARCH", Terms.Say(research.AssetName)));
    }
}
