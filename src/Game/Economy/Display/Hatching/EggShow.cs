namespace PexloGames;

/// <summary>The scenery of a hatching egg, which the effects beside it use.</summary>
public abstract class EggShow : Component
{
    /// <summary>The parent of the shell.</summary>
    public SceneObject Egg = null!;

    /// <summary>Where the dinosaur appears. The object's scale is that of the dinosaur.</summary>
    public SceneObject SpawnPoint = null!;
    public SceneObject lightShafts = null!;
    public Gradient clearColor = Gradient.Between(Colour.Clear, Colour.Clear);
    public ParticleSystem FlashFinish = null!, particleFire = null!, eggShards = null!;

    /// <summary>The camera or the player. The dinosaur turns there.</summary>
    public abstract SceneObject? Watcher { get; }
}
