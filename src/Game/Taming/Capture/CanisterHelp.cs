namespace PexloGames;

/// <summary>Helps whoever has too few canisters, before anybody asks him for gems.</summary>
public static class CanisterHelp
{
    const float secondsOfPeace = 3;

    static readonly PerGame<double> lastRefusal = new(static () => double.NegativeInfinity);

    /// <summary>
    /// True for who has said no and goes on pressing the button, because he wants something else: as long as he never pauses, nobody asks
    /// him again.
    /// </summary>
    public static bool HasBeenRefused()
    {
        if (Time.SinceStart - lastRefusal.Value > secondsOfPeace) return false;

        Refuse();
        return true;
    }

    /// <summary>Called when he wants no canisters.</summary>
    public static void Refuse() => lastRefusal.Value = Time.SinceStart;

    /// <summary>True if the story wants this dinosaur tamed, and has given him new canisters for it.</summary>
    public static bool GivesAgain(Dino dino, CraftableItem canister) =>
        dino is { IsTameQuestDino: true, QuestForDino: not TameQuest { HasSoldOne: true } }
            && OversightModel.Instance.StoryQuestController.QuestsModel?.GiveWhatTaskTakes([canister]) == true;

    /// <summary>Opens the recipe and returns true if he has all that one canister takes.</summary>
    /// <param name="closed">Called when he has made one, or closed the recipe.</param>
    public static bool OffersToMake(CraftableItem canister, Action closed) =>
        CraftingData.Instance?.Recipes.GetItemRecipe(canister.Craftable) is { Unlocked: true } recipe
            && Objects.First<CraftingUI>() is { CraftingController: { } workshop } page && workshop.CheckIfCanCraft(recipe)
            && page.ShowUIIfRecipeVisible(recipe.ID, null, closed) is not null;
}
