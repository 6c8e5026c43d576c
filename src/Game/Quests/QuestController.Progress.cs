namespace PexloGames;

public abstract partial class QuestController
{
    // Events of the game, and the open objectives that they advance.

    public void IncreaseQuestProgress(QuestObjective questObjective) => QuestsModel?.CheckQuantityMet(questObjective, questObjective.Progress + 1);

    /// <summary>Whoever has come by another way need not go back to the places on the usual one.</summary>
    public void DestinationReached(QuestObjective quest)
    {
        ExploreQuest[] passed = [.. (QuestsModel?.GetCurrentQuests() ?? []).TakeWhile(other => other != quest).OfType<ExploreQuest>().Where(static other => other.isOnTheWay)];
        foreach (var place in passed) IncreaseQuestProgress(place);
        IncreaseQuestProgress(quest);
    }

    public void DinoDefeated(Dino dino) =>
        Advance<BattleQuest>(quest => quest.SpawnIn && dino.QuestForDino == quest || quest.DinoSpecies == dino.species);

    /// <summary>Called when it is caught: it counts, whatever happens until the player has chosen where it goes.</summary>
    public void OnDinoCaught(Dino dino)
    {
        foreach (var quest in QuestsModel?.GetCurrentUncompletedQuests() ?? [])
            if (quest is TameQuest taming) taming.HasCaughtOne = true;
        CountInAdvance<TameQuest>(quest => quest.Asks(dino, dino.species), static (_, now) => now + 1);
    }

    /// <summary>Called when the player has chosen where it goes. Whoever is to have one of his own has none if he sells it.</summary>
    public void OnDinoTamed(Dino dino, Species species)
    {
        TameQuest[] missed = [.. TasksToKeep(dino, species).Where(static quest => !quest.HasOne)];
        foreach (var quest in missed) QuestsModel!.CountInAdvance(quest, quest.Progress); // it has counted since he caught it
        Advance<TameQuest>(quest => quest.Asks(dino, species) && !missed.Contains(quest));
    }

    /// <summary>Called whichever he sells: with the canisters of his task he may have caught another one than it asks for.</summary>
    public void OnDinoSold()
    {
        foreach (var quest in QuestsModel?.GetCurrentUncompletedQuests() ?? [])
            if (quest is TameQuest { HasCaughtOne: true } taming) taming.HasSoldOne = true;
    }

    /// <summary>True if an open task is to have one like this, and not only to tame it.</summary>
    public bool AsksToKeep(Dino dino) => TasksToKeep(dino, dino.species).Any();

    IEnumerable<TameQuest> TasksToKeep(Dino dino, Species species) =>
        (QuestsModel?.GetCurrentUncompletedQuests() ?? []).OfType<TameQuest>().Where(quest => quest.isToKeep && quest.Asks(dino, species));

    /// <summary>True if an open task is to tame this dinosaur, or one like it.</summary>
    public bool AsksToTame(Dino dino) => QuestsModel?.GetCurrentUncompletedQuests().Exists(quest => quest is TameQuest taming && taming.Asks(dino, dino.species)) == true;

    /// <summary>True if an open task is to make this, or to research it.</summary>
    public bool AsksToMake(CraftingRecipe recipe) => QuestsModel?.GetCurrentUncompletedQuests().Exists(quest =>
        quest is CraftQuest craft && craft.RecipeToCraft == recipe || quest is ResearchQuest research && research.RecipeToResearch == recipe) == true;

    public void OnCharacterEvolved(PlayerDino dino) =>
        Advance<EvolveQuest>(quest => quest.DinoSpecies == dino.characterData.species && quest.EvolutionLevel <= dino.CurrentEvolutionLevel);

    public void OnCharacterLevelledUp(Dino character, OnLevelChangedData data)
    {
        var species = character.species;
        InStory<CharLevelQuest>(quest => quest.DinoSpecies == species, (quest, now) => quest.useProgressAsRequiredLevel ? data.newLevel : now + 1);
    }

    /// <summary>Called after a meal that was not enough for a new level. Whoever had reached the wanted one before need not grow once more.</summary>
    public void OnCharacterFed(PlayerDino dino) =>
        InStory<CharLevelQuest>(quest => quest.needsMeal && quest.DinoSpecies == dino.characterData.species && quest.requiredProgress <= dino.Level, (_, _) => dino.Level);

    public void ItemCrafted(object? sender, IntIdEventArgs recipe)
    {
        if (QuestsModel is null) Debug.LogError("QuestsModel is null + " + Object.Name);
        InStory<CraftQuest>(quest => quest.RecipeToCraft.ID == recipe.ID, static (quest, now) => now + quest.RecipeToCraft.Quantity);
    }

    public void ResourceGathered(CraftingResource resource, int amountGathered)
    {
        if (QuestObjSpawner?.GetQuestForGameObject(resource.Object) is CollectQuest { NaturalResource: false } own) QuestItemCollected(own.Index);
        Advance<CollectQuest>(quest => quest.NaturalResource && quest.ResourceToGather.Craftable == resource.ResourceType,
            quest => quest.Progress + amountGathered);
        if (QuestsModel?.PresentQuest == suppliedQuest) LeadToNextIngredient();
    }

    /// <summary>An object that was placed for a quest was collected. <paramref name="args"/> is the objective's index in its group.</summary>
    public void QuestItemCollected(int args) => Advance<CollectQuest>(quest => !quest.NaturalResource && quest.Index == args);

    /// <summary>
    /// Counts for objectives that accept any dinosaur of the species. Dinosaurs that were placed for an objective report their defeat
    /// themselves.
    /// </summary>
    void OnWildDinoDefeated(Dino dino)
    {
        if (dino.QuestForDino is not null) return;

        if (!dino.NPCRidden && QuestsModel?.GetCurrentUncompletedQuests().Exists(IsWanted) == true) BattleQuest.SendAway(dino);
        Advance<BattleQuest>(IsWanted);

        bool IsWanted(QuestObjective quest) => quest is BattleQuest { SpawnIn: false } battle && battle.DinoSpecies == dino.species;
    }

    /// <summary>For what the player does on the pages of his book, which open in matches too. There he sees what it has counted for when he is back.</summary>
    /// <param name="reached">The new progress, from the objective and its progress until now.</param>
    void InStory<T>(Predicate<T> matches, Func<T, int, int> reached) where T : QuestObjective
    {
        if (StoryPlay.GoesOn) Advance(matches, quest => reached(quest, QuestsModel!.SureProgress(quest)));
        else CountInAdvance(matches, reached);
    }

    void CountInAdvance<T>(Predicate<T> matches, Func<T, int, int> reached) where T : QuestObjective
    {
        if (QuestsModel is not { } model) return;

        foreach (var quest in model.GetCurrentUncompletedQuests())
            if (quest is T wanted && matches(wanted)) model.CountInAdvance(wanted, reached(wanted, model.SureProgress(wanted)));
    }

    protected void Advance<T>(Predicate<T> matches, Func<T, int>? newProgress = null) where T : QuestObjective
    {
        if (QuestsModel is not { } model) return;

        foreach (var quest in model.GetCurrentUncompletedQuests())
            if (quest is T wanted && matches(wanted)) model.CheckQuantityMet(wanted, newProgress?.Invoke(wanted) ?? wanted.Progress + 1);
    }
}
