namespace PexloGames;

/// <summary>A dinosaur of a quest that patrols a route or guards a place, outside any herd.</summary>
public sealed partial class CustomPatrolSection : Component, IDinoSpawner
{
    /// <summary>The dinosaur appears at the first point.</summary>
    public CustomPatrolPoint[] dinoPatrolPoints = [];

    /// <summary>Herds that would disturb the quest.</summary>
    public DinoMob[] dinoMobsToDisable = [];

    /// <summary>Null as soon as the player has tamed it.</summary>
    Dino? currentDino { get => field.Alive() is { IsCaptured: false } wild ? wild : null; set; }

    public Dino SpawnDino(CharacterData dinoBreed, int evolutionLevel, int dinoLevel) => SpawnDinoForSection(dinoBreed, evolutionLevel, dinoLevel);

    public Dino SpawnDinoForSection(CharacterData dinoBreed, int evolutionLevel, int dinoLevel)
    {
        foreach (var mob in dinoMobsToDisable) mob.ClearDinosAndDisable();
        if (currentDino is { Dead: false } there) return there; // one that was beaten only lies there until nobody sees it

        var blueprint = DinoBlueprint.CreateDinoBlueprint(dinoBreed, dinoLevel, evolutionLevel, -1, storyAIDino: true);
        var (place, turned) = StandingRoom.ForStory(dinoBreed, dinoPatrolPoints[0].Object.Position, Quaternion.Identity);
        var dino = currentDino = DinoSpawner.SpawnAIDino(blueprint, null, place, turned, worldPositionStays: true, isOwnedByPlayer: false);
        dino.AI!.StartCustomPatrol(new(this));
        Prepare(dino);
        return dino;
    }

    public void DestroyDinoForSection()
    {
        currentDino?.DestroyDino();
        currentDino = null;
    }

    partial void Prepare(Dino dino);
}
