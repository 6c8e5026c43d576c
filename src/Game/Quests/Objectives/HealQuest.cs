namespace PexloGames;

/// <summary>Objective: find an injured dinosaur and heal it.</summary>
public sealed class HealQuest : QuestObjective
{
    const int level = 1;

    /// <summary>The scale of a dinosaur in its first evolution, whose mesh alone would make it look like a small adult.</summary>
    const float sizeOfYoung = 0.5f;

    public CharacterData DinoBreed = null!;
    public int EvolutionLevel;

    /// <summary>Used if <see cref="spawnPosition"/> is not set.</summary>
    public AreaKey AreaToSpawnIn;
    public SupplyRequirementsDictionary RequiredMedicine = [];
    public SceneTransformExposedRef spawnPosition = new();

    /// <summary>What holds its forefoot until it is healed.</summary>
    public Template? rope;

    public override bool GoToActionDrawsPath => spawnPosition.HasWay();
    protected override string UsualName => $"Heal the injured {DinoBreed.Name}";

    public override SceneTransformExposedRef Place => spawnPosition;

    public override void GoTo(QuestController questController)
    {
        if (!spawnPosition.IsHere([AreaToSpawnIn])) QuestPlaces.LeadToGate(questController, spawnPosition);
        else QuestPlaces.LeadToNearest(questController, Objects.WithTag(nameof(Tags.InjuredDino)).Where(thing => thing.Get<InjuredDino>()?.quest == this));
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller)
    {
        if (SpawnDino(scene) is not { } dino) return;

        dino.Object.Tag = nameof(Tags.InjuredDino);
        dino.Object.Name = "InjuredDino " + dino.Object.Name;
        if (EvolutionLevel <= 1) dino.Object.LocalScale *= sizeOfYoung;
        var injured = dino.Object.Add<InjuredDino>();
        injured.Initialise(this);
        Hear(injured.DinoHealed, _ => spawner.RemoveObject(this, dino.Object)); // it walks away by itself
        Hear(injured.DinoHealed, controller.IncreaseQuestProgress);
        Hear(injured.DinoHealed, _ => WatchItGetUp(dino.Object));
        if (rope is not null && dino.Object.Find("LeftHand") is { } foot) Tie(foot, injured);
        controller.SpawnQuestEffect(dino.Object);
        spawner.AddObject(this, dino.Object);
    }

    /// <summary>The player's mount or the next talk would hide it. If the story goes on with a film, that shows it.</summary>
    static void WatchItGetUp(SceneObject healed)
    {
        if (PlayerScreen.IsWorldInSight && Game.LocalRider is { } rider)
            GameManager.Instance?.cutsceneSequenceManager.PerformLookAtSequence(healed, rider);
    }

    void Tie(SceneObject foot, InjuredDino injured)
    {
        var tied = Objects.Copy(rope!, foot.Position).Get<FootRope>()!;
        tied.Tie(foot);
        Hear(injured.DinoHealed, _ => tied.Alive()?.Fall());
    }

    Dino? SpawnDino(Scene scene)
    {
        if (!spawnPosition.IsSet)
            return AreaController.Instance?.AreaIsLoaded(AreaToSpawnIn, out var area) == true
                ? area!.SpawnDisplayDinoInAreaPlayerIsUpTo(OversightModel.Instance.PlayerXpBank.PlayerLevel, DinoBreed, level, EvolutionLevel)
                : null;
        if (spawnPosition.FindIn(scene) is not { } place) return null;

        var blueprint = DinoBlueprint.CreateDinoBlueprint(DinoBreed, level, EvolutionLevel, -1, storyAIDino: false);
        var (free, turned) = StandingRoom.ForStory(DinoBreed, place.Position, place.Rotation);
        return DinoSpawner.SpawnDisplayDino(blueprint, null, free, turned);
    }
}
