namespace PexloGames;

/// <summary>Shows the effects that many parts of the game share.</summary>
[Unfinished("it shows nothing")]
public sealed class ParticleManager : Component
{
    static readonly PerGame<ParticleManager?> instance = new(() => null);

    public static ParticleManager? Instance => instance.Value.Alive();

    /// <summary>After so many seconds it is gone; with 0, when it is over.</summary>
    public ParticleSystem? SpawnParticle(ParticleEffects effect, Vector3 position, float duration) => null;
}
