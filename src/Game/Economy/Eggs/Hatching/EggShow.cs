namespace PexloGames;

/// <summary>An egg that is about to hatch, and all that can happen around it. The effects beside it show that.</summary>
public abstract class EggShow : Component
{
    /// <summary>Carries the shell.</summary>
    public SceneObject Egg = null!;

    /// <summary>The dinosaur stands there, as large as the place says.</summary>
    public SceneObject SpawnPoint = null!;
    public SceneObject lightShafts = null!;
    public Gradient clearColor = Gradient.Between(Colour.Clear, Colour.Clear);
    public ParticleSystem FlashFinish = null!, particleFire = null!, eggShards = null!;

    /// <summary>Who watches. The dinosaur looks there.</summary>
    public abstract SceneObject? Watcher { get; }
}
