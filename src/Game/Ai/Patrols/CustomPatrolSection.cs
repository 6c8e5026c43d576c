namespace PexloGames;

/// <summary>A dinosaur of a quest that patrols a route or guards a place, outside any herd.</summary>
public sealed partial class CustomPatrolSection : Component, IDinoSpawner
{
    const float facingDegrees = 1, mostSecondsToTurn = 5;

    /// <summary>The dinosaur appears at the first point.</summary>
    public CustomPatrolPoint[] dinoPatrolPoints = [];

    /// <summary>Herds that would disturb the quest.</summary>
    public DinoMob[] dinoMobsToDisable = [];
    public bool makeDinoAggressive;

    /// <summary>True if a player who was seen is put back to the start position.</summary>
    public bool movePlayerBackToStartWhenSpotted;
    public SceneObject? startPosition;

    bool alreadySpotted;
    CharacterData? dinoBreed;
    int evolutionLevel = 1, dinoLevel = 1;

    /// <summary>Null as soon as the player has tamed it.</summary>
    Dino? currentDino { get => field.Alive() is { IsCaptured: false } wild ? wild : null; set; }

    static CutsceneSequenceManager? Scenes => GameManager.Instance?.cutsceneSequenceManager.Alive();

    public Dino SpawnDino(CharacterData dinoBreed, int evolutionLevel, int dinoLevel) => SpawnDinoForSection(dinoBreed, evolutionLevel, dinoLevel);

    public Dino SpawnDinoForSection(CharacterData dinoBreed, int evolutionLevel, int dinoLevel)
    {
        this.dinoBreed = dinoBreed;
        this.evolutionLevel = evolutionLevel;
        this.dinoLevel = dinoLevel;
        foreach (var mob in dinoMobsToDisable) mob.ClearDinosAndDisable();
        var dino = PutOnRoute(dinoBreed);
        if (makeDinoAggressive) dino.animator.SetBool(AnimationManager.IN_COMBAT, true);
        return dino;
    }

    /// <summary>Creates the dinosaur again unless it is alive.</summary>
    public void SpawnDinoForSection()
    {
        if (dinoBreed is { } breed) PutOnRoute(breed);
    }

    public void DestroyDinoForSection()
    {
        currentDino?.DestroyDino();
        currentDino = null;
    }

    public void PlayerSpotted()
    {
        if (alreadySpotted || !movePlayerBackToStartWhenSpotted || Scenes is not { } scenes) return;

        alreadySpotted = true;
        Debug.Log("Sneaking failed, resetting player after cutscene");
        if (!scenes.CutscenePlaying && currentDino is { } dino && Game.LocalRider is { } rider)
            Start(SpottedSequence.FaceThenPerform(dino, rider, facingDegrees, mostSecondsToTurn));
        Hear(scenes.OnSequenceFinished, MovePlayerBackToStartPosition);
    }

    void MovePlayerBackToStartPosition()
    {
        Unhear(Scenes?.OnSequenceFinished, MovePlayerBackToStartPosition);
        if (startPosition.Alive() is { } start && GameManager.Instance is not { IsPlayerBeaten: true }) PlayerSpawner.instance?.MovePlayerToPosition(start);
        alreadySpotted = false;
        DestroyDinoForSection();
        SpawnDinoForSection();
    }

    /// <summary>Whoever is there stays. One that was beaten only lies there until nobody sees it.</summary>
    Dino PutOnRoute(CharacterData breed)
    {
        if (currentDino is { Dead: false } there) return there;

        var blueprint = DinoBlueprint.CreateDinoBlueprint(breed, dinoLevel, evolutionLevel, -1, storyAIDino: true);
        var dino = DinoSpawner.SpawnAIDino(blueprint, null, dinoPatrolPoints[0].Object.Position, Quaternion.Identity, worldPositionStays: true,
            isOwnedByPlayer: false);
        dino.AI!.StartCustomPatrol(new(this));
        return currentDino = dino;
    }
}
