namespace PexloGames;

/// <summary>A place to sneak past dinosaurs.</summary>
[Unfinished("there are none")]
public sealed class SneakSection : Component
{
    /// <summary>Then the player may begin at any of <see cref="startPositions"/>.</summary>
    public bool useMultpleStartPoints;
    public PlayerDestination? startPos;
    public List<PlayerDestination> startPositions = [];
    public PlayerDestination endPos = null!;

    /// <summary>A route for each of its dinosaurs.</summary>
    public List<CustomPatrolPointList> dinoPatrolPointsList = [];

    /// <summary>Herds that would be in the way.</summary>
    public DinoMob[] dinoMobsToDisable = [];

    /// <summary>They wait for the player to begin.</summary>
    public bool dinosRemainIdleUntilStart;

    /// <summary>Whoever is seen begins again.</summary>
    public bool movePlayerBackToStartWhenSpotted = true;
    public bool destroyDinoWhenComplete = true;

    /// <summary>How long a dinosaur turns to whom it has seen, and how exactly, in degrees.</summary>
    public float turningCoroutineTimeoutSeconds = 5, turningAngleEpsilon = 5;

    /// <summary>The mission is on.</summary>
    public bool CurrentlySneaking { get; private set; }

    public void SneakFailed(Dino dino) { }
    public void DestroyDinosForSection() { }
}
