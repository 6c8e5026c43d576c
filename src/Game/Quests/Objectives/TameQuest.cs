namespace PexloGames;

/// <summary>Objective: tame dinosaurs.</summary>
public sealed partial class TameQuest : QuestObjective
{
    const float secondsToNext = 20, secondsToTell = 1.5f;
    const string nextComes = "The next one will be here soon";
    const string soldKey = "SoldInsteadOfKept", caughtKey = "CaughtSinceAsked";

    /// <summary>True if dinosaurs are created for this objective. Otherwise any wild one of the species counts.</summary>
    public bool SpawnIn;
    public Species DinoSpecies;
    public int EvolutionLevel;

    /// <summary>True if the player needs it for what he is asked next: one that he sells at once does not count, unless he has another.</summary>
    public bool isToKeep;
    public List<TameQuestDinoData> dinoSpawnDataList = [];

    public override bool GoToActionDrawsPath => true;
    public override bool NeedsAttention => true;
    protected override string UsualName => $"Tame {requiredProgress} evo {EvolutionLevel} {DinoSpecies}";

    public override SceneTransformExposedRef? Place => dinoSpawnDataList.FirstOrDefault()?.spawnPosition;

    /// <summary>One in the pen counts as well: the game may have been cut off before the player said where it goes.</summary>
    protected override int Owned => AllOfHis.Count(dino => dino.characterData.species == DinoSpecies);

    public bool HasOne => Owned > 0;

    /// <summary>
    /// True if the player has sold a dinosaur instead of doing this. The next canisters he makes or pays for: if he were given them again, he could
    /// catch and sell for ever.
    /// </summary>
    public bool HasSoldOne
    {
        get => Preferences.Protected.GetText(soldKey) == AssetName;
        set => Preferences.Protected.SetText(soldKey, value ? AssetName : "");
    }

    /// <summary>True if he has caught a dinosaur since he was asked to, whichever. Before that, one that he sells is an old one.</summary>
    public bool HasCaughtOne
    {
        get => Preferences.Protected.GetText(caughtKey) == AssetName;
        set => Preferences.Protected.SetText(caughtKey, value ? AssetName : "");
    }

    public bool Asks(Dino dino, Species species) => SpawnIn && dino.QuestForDino == this || AsksForAny || DinoSpecies == species;

    partial bool AsksForAny { get; }

    public override void GoTo(QuestController questController)
    {
        if (PlaceElsewhere is { } place)
        {
            QuestPlaces.LeadToGate(questController, place);
            return;
        }
        if (questController.QuestObjectiveSpawner is not { } spawner) return;

        questController.StartPointToClosestCoroutine(
            !SpawnIn ? spawner.GetDinosMatchingSpecies(DinoSpecies, includeNPCRidden: false, EvolutionLevel, returnLowerEvoIfNotFound: true)
            : !dinoSpawnDataList[0].spawnPosition.IsHere(dinoSpawnDataList[0].AreasToSpawnIn) ? []
            : spawner.CountObjects(this) > 0 ? spawner.GetGameObjectsForQuest(this)
            : WhereNextComes(dinoSpawnDataList[0]));
    }

    /// <summary>For whoever has sold or beaten the last one, until the next one is there.</summary>
    IReadOnlyList<SceneObject> WhereNextComes(TameQuestDinoData data)
    {
        Tell.Player(nextComes);
        return data.spawnPosition.FindIn(Scenes.Active) is { } place ? [place] : [];
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) =>
        Spawn(scene, spawner, controller, isNext: false);

    /// <param name="isNext">It comes for another one, and the player may stand where that was.</param>
    void Spawn(Scene scene, QuestObjectiveSpawner spawner, QuestController controller, bool isNext)
    {
        if (!SpawnIn) return;

        bool isTold = false;
        int wanted = Math.Min(dinoSpawnDataList.Count - Progress, MAX_NUM_OF_SPAWNED_DINOS_PER_QUEST);
        foreach (var data in dinoSpawnDataList.Take(wanted - spawner.CountObjects(this)))
        {
            if (SpawnDino(data, scene, spawner) is not { } dino) continue;

            if (isNext) dino.Object.Add<Arrival>();
            dino.IsTameQuestDino = true;
            if (data.isMeek && dino.Object.Get<ThreatCreatureProperties>() is { } mood)
            {
                mood.isMeek = true;
                mood.reactSqrDistance = 0;
            }
            dino.OnDeath.Add(_ => SendNextSoon());
            dino.OnDinoDestroyed.Add(SendNextSoon);
        }

        void SendNextSoon()
        {
            if (!spawner.IsAlive) return;

            spawner.After(Wait.Seconds(secondsToTell), () =>
            {
                if (isTold || !IsNextComing()) return; // he may have beaten it first, and then it goes

                isTold = true;
                Tell.News(nextComes, IsNextComing);
            });
            spawner.After(Wait.Seconds(secondsToNext), () => SendNext(scene, spawner, controller));
        }

        bool IsNextComing() => spawner.IsAlive && spawner.CountObjects(this) == 0 && IsOpenIn(scene, controller);
    }

    bool IsOpenIn(Scene scene, QuestController controller) =>
        scene == Scenes.Active && NetworkRoomInfo.IsStoryRoom && controller.QuestsModel?.GetCurrentUncompletedQuests().Contains(this) == true;

    /// <summary>Another one comes in place of one that somebody has killed or sold, unless it is there already: the player may be taming it.</summary>
    void SendNext(Scene scene, QuestObjectiveSpawner spawner, QuestController controller)
    {
        if (!IsOpenIn(scene, controller)) return;

        Spawn(scene, spawner, controller, isNext: true);
        if (controller.drawNavPath.Alive() is { IsDrawing: true }) GoTo(controller);
    }

    Dino? SpawnDino(TameQuestDinoData data, Scene scene, QuestObjectiveSpawner spawner)
    {
        if (data.spawnPosition.IsSet)
            return data.spawnPosition.FindIn(scene) is { } place
                ? spawner.SpawnDinoForQuest(this, place, data.DinoBreed, data.dinoLevel, data.EvolutionLevel) : null;
        return spawner.AreaIsLoaded(data.AreasToSpawnIn, out var area)
            ? spawner.SpawnDinoForQuest(this, area!, data.DinoBreed, data.dinoLevel, data.EvolutionLevel) : null;
    }
}
