namespace PexloGames;

/// <summary>Pays the player for dinosaurs and habitats that he sells.</summary>
public sealed class DinoSellHandler : Component
{
    const string neededByBeginner = "You still need it for your first tasks";
    const int levelFedLong = 8;

    static readonly PerGame<DinoSellHandler?> instance = new(() => null);

    public static DinoSellHandler? Instance => instance.Value.Alive();

    public int CalculateDinoValue(Dino dino) => dino.characterData.SellPrice;

    /// <summary>Tells the player the reason if the dinosaur cannot be sold.</summary>
    public bool CanSell(Dino dino)
    {
        if (!dino.IsAlive) return false; // it was sold already, or has run away
        if (dino.IsMounted) return Tell.Refuse("You cannot sell the dino you are riding.");
        if (WhyToKeep(dino) is { } reason) return Tell.Refuse(reason);
        return dino.habitatID < 0 || HabitatManager.Instance.GetHabitatWithID(dino.habitatID) is not null || Tell.Refuse("You can only sell it at home");
    }

    /// <summary>The reason if his tasks need this dinosaur, or null.</summary>
    public static string? WhyToKeep(Dino dino)
    {
        if (TutorialManager.IsBeginner && HabitatManager.Instance.GetAllRideableInhabitants() is [var mount] && mount == dino.dinoBlueprint)
            return neededByBeginner; // he can't make a saddle for another one yet
        if (TaskFor(dino) is not { } task) return null;
        return task is ExploreQuest { needsWings: true } ? "You still need its wings for your task"
            : TutorialManager.IsBeginner ? neededByBeginner : "You still need it for your task";
    }

    /// <summary>True if he would have none left, neither at home nor in the pen.</summary>
    public static bool IsOnlyOne(Dino dino) =>
        HabitatManager.Instance.GetAllInhabitants().TrueForAll(other => other == dino.dinoBlueprint) && PenManager.Instance?.HoldsBeside(dino) != true;

    /// <summary>True if he has fed it for long, the story still asks for a grown one, and he has no other of its species.</summary>
    public static bool IsToGrow(Dino dino) => dino.dinoBlueprint?.Level >= levelFedLong
        && OversightModel.Instance.StoryQuestController.TasksUntil(DifficultyCurves.MAX_PLAYER_LEVEL).Any(quest => quest is CharLevelQuest or EvolveQuest && quest.Needs(dino));

    /// <summary>Sells the dinosaur and frees its place in the habitat or the pen, also while it is outside.</summary>
    public bool SellDino(Dino dino)
    {
        if (!CanSell(dino)) return false;

        Till.Sell(CalculateDinoValue(dino), () =>
        {
            if (dino.habitatID >= 0) HabitatManager.Instance.RemoveDino(dino);
            else PenManager.Instance?.RemoveCharacterInPen(dino, destroyDino: true);
        });
        if (dino.IsAlive) Objects.Destroy(dino.Object);
        OversightModel.Instance.StoryQuestController.OnDinoSold();
        return true;
    }

    public void SellHabitat(Habitat habitat)
    {
        if (!HabitatManager.Instance.builtHabitatsInScene.Contains(habitat)) return; // it was sold already
        if (!habitat.CanDestroyHabitat)
        {
            Tell.Player(habitat.AllDinosInHabitat ? "The pen has no room for its dinosaurs" : "Send its dinosaur home first");
            return;
        }
        Till.Sell(habitat.GetHabitatValue(), () =>
        {
            if (habitat.IsUpgrading) habitat.habitatData.ClearHabitatUpgradeTimer();
            HabitatManager.Instance.RemoveHabitat(habitat);
        });
    }

    protected override void OnCreated() => instance.Value = this;

    /// <summary>A task that he could not do without this dinosaur. A beginner does not know yet what comes next.</summary>
    static QuestObjective? TaskFor(Dino dino)
    {
        var story = OversightModel.Instance.StoryQuestController;
        var tasks = TutorialManager.IsBeginner ? story.TasksUntil(TutorialManager.TUTORIAL_COMPLETE_LEVEL - 1) : story.QuestsModel?.GetCurrentQuests() ?? [];
        return tasks.FirstOrDefault(quest => quest.Needs(dino));
    }
}
