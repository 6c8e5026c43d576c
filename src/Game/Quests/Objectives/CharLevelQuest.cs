namespace PexloGames;

/// <summary>Objective: feed a dinosaur until it has gained some levels.</summary>
public sealed class CharLevelQuest : QuestObjective
{
    const int leastFood = 51;
    const string tameOne = "You have no dinosaur of this kind that could grow. Tame one first", letEvolve = "It's fully grown in this body. Let it evolve, then keep feeding it";

    public Species DinoSpecies;

    /// <summary>True if the dinosaur has to reach a certain level. Otherwise the number of levels it gains counts.</summary>
    public bool useProgressAsRequiredLevel;

    /// <summary>True if the player is to feed one himself, even if another came to him with that level already.</summary>
    public bool needsMeal;

    public override bool GoToActionDrawsPath => !CanAnyLevel && FullGrown is null;
    public override string? Advice =>
        CanAnyLevel ? null : FullGrown is not null ? letEvolve : PenManager.Instance?.HoldsAny(DinoSpecies) == true ? OwnMount.waitsInPen : tameOne;
    public override ViewNames? Page => ViewNames.DinoIndex;
    public override string? AreaAhead => Advice == tameOne ? OversightModel.Instance.StoryQuestController.AreaOfWild(DinoSpecies) : null;
    protected override string UsualName => $"Level up {DinoSpecies} {requiredProgress} times";

    public override int ProgressAlready =>
        !useProgressAsRequiredLevel ? 0 : needsMeal && CanAnyLevel ? Math.Min(HighestLevel, requiredProgress - 1) : HighestLevel;

    /// <summary>
    /// The dinosaur to feed. The one that the player rides is preferred if his food is enough for it, because it fights the next battles.
    /// Otherwise it is the one that lacks the fewest levels.
    /// </summary>
    public Dino? Nearest =>
        Game.CurrentMountedDino.Alive() is { dinoBlueprint: PlayerDino ridden } mount && mount.species == DinoSpecies && IsFoodEnoughFor(ridden)
            ? mount : HabitatManager.Instance.GetHighestLevelDinoOfSpecies(DinoSpecies);

    /// <summary>Also known where it does not stand, such as in another area.</summary>
    public PlayerDino? NextToEat => (useProgressAsRequiredLevel ? Nearest.Alive()?.dinoBlueprint as PlayerDino : null) ?? HabitatManager.Instance.GetAllInhabitants()
        .Where(dino => dino.characterData.species == DinoSpecies && dino.Level < dino.CurrentLevelCap)
        .MinBy(dino => useProgressAsRequiredLevel ? -dino.Level : dino.Level);

    protected override bool CanUse(Dino dino) =>
        dino.species == DinoSpecies && dino.dinoBlueprint is { } record && (record.Level < record.CurrentLevelCap || record.CanEvolve());

    bool CanAnyLevel => HabitatManager.Instance.HasDinoOfSpeciesThatCanLevel(DinoSpecies);

    /// <summary>The one that goes on growing once it has evolved.</summary>
    PlayerDino? FullGrown => HabitatManager.Instance.GetAllInhabitants()
        .Where(dino => dino.characterData.species == DinoSpecies && dino.CanEvolve() && dino.Level == dino.CurrentLevelCap).MaxBy(static dino => dino.Level);

    int HighestLevel => HabitatManager.Instance.GetAllInhabitants()
        .Where(dino => dino.characterData.species == DinoSpecies).Select(static dino => dino.Level).DefaultIfEmpty().Max();

    /// <summary>If something is missing, leads there first: to a dinosaur, to food, or to the base.</summary>
    public override void GoTo(QuestController questController)
    {
        var habitats = HabitatManager.Instance;
        if (!CanAnyLevel && FullGrown is { } full) PlayerScreen.Instance?.ShowDino(full);
        else if (!CanAnyLevel)
        {
            if (!questController.LeadToPen(DinoSpecies)) questController.LeadToWild(DinoSpecies);
        }
        else if (SupplyContainer.Instance.Meat.Amount < Math.Max(leastFood, NextToEat?.NextMeal ?? 0))
        {
            if (!PlayerScreen.IsShowingView(ViewNames.Follow)) PlayerScreen.Instance?.ChangeView(ViewNames.Follow); // a page would cover the arrows
            Tell.Player("You need more food. Fight wild dinosaurs for it");
            questController.StartPointToClosestCoroutine(questController.QuestObjectiveSpawner?.GetOpponents() ?? []);
        }
        else if (!Game.IsPlayerAtHome)
            Confirmation.AskToGoHome(static () => SceneLoader.PrepareAndLoadNewScene(GameManager.Instance!.baseSceneReference, RoomType.Normal), "You can feed it here too, in the dino index.");
        else if (useProgressAsRequiredLevel && Nearest.Alive() is { } nearest) PlayerScreen.Instance?.ShowDino(nearest.dinoBlueprint as PlayerDino);
        else
        {
            if (questController.Rider is { MountedDino: null, IsFighting: false, lastMountedDino: { } outside }) habitats.ReturnToHabitat(outside);
            if (habitats.GetLowestLevelDinoOfSpecies(DinoSpecies) is { } dino) PlayerScreen.Instance?.ShowDino(dino.dinoBlueprint as PlayerDino);
        }
    }

    bool IsFoodEnoughFor(PlayerDino dino) =>
        dino.Level < dino.CurrentLevelCap && requiredProgress <= dino.CurrentLevelCap
        && dino.experienceBasedLeveller.GetXpNeededFor(requiredProgress) <= SupplyContainer.Instance.Meat.Amount;

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
