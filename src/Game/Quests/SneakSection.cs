namespace PexloGames;

/// <summary>A place to sneak past dinosaurs.</summary>
[Unfinished("there are none")]
public sealed class SneakSection : Component
{
    /// <summary>A route for each of its dinosaurs.</summary>
    public List<CustomPatrolPointList> dinoPatrolPointsList = [];

    /// <summary>Whoever is seen begins again.</summary>
    public bool movePlayerBackToStartWhenSpotted;

    /// <summary>The mission is on.</summary>
    public bool CurrentlySneaking { get; private set; }

    public void SneakFailed(Dino dino) { }
    public void DestroyDinosForSection() { }
}
