namespace PexloGames;

/// <summary>What a task asks the player to hand over, or to make something from.</summary>
public static class TaskGoods
{
    /// <summary>Nothing is handed over in a fight or in the air. Whoever strikes once more after a fight has not done it before he is asked to.</summary>
    const Needs needs = Needs.Peace | Needs.Ground;

    public static string? WhyNot => needs.WhyNot();
    public static bool CanHandOver => WhyNot is null && !QuestDialogueHandler.IsAskingSoon;

    /// <summary>
    /// Whoever has used it up is given it again if it came with the task, and hands it over at once, so that he cannot use it up once more. Others can
    /// pay with gems.
    /// </summary>
    public static void HandOver(SupplyRequirementsDictionary things, Action taken)
    {
        if (!needs.RefusePlayer() && CanHandOver) Take(things, taken);
    }

    /// <summary>True if the player lacks nothing for what his task asks him to make, or only what came with it and grows nowhere: he gets that when he makes it.</summary>
    public static bool IsAllThereFor(CraftingRecipe recipe)
    {
        var story = OversightModel.Instance.StoryQuestController;
        return story.AsksToMake(recipe) && Till.Missing(recipe.Ingredients).Keys
            .All(thing => !QuestController.GrowsSomewhere(thing) && story.QuestsModel?.Replaces(thing, recipe.Ingredients[thing]) == true);
    }

    /// <summary>
    /// Whoever has spent the silver that came with a task could not go on: it grows nowhere. He gets it again at the moment when he uses it.
    /// Returns true if nothing is missing then.
    /// </summary>
    public static bool GiveAgainFor(CraftingRecipe recipe) =>
        IsAllThereFor(recipe) && OversightModel.Instance.StoryQuestController.QuestsModel!.GiveWhatTaskTakes(Till.Missing(recipe.Ingredients).Keys);

    static void Take(SupplyRequirementsDictionary things, Action taken)
    {
        if (Till.Pay(things, taken)) return;
        if (OversightModel.Instance.StoryQuestController.QuestsModel?.GiveWhatTaskTakes(things.Keys) == true && Till.Pay(things, taken)) return;

        OversightModel.Instance.ShowNeedMoreCurrencyDialog(taken, null, null, 0, "DialogueBody_NeedItems", showCurrencyParents: true, resources: things);
    }
}
