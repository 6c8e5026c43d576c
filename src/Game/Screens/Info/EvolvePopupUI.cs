namespace PexloGames;

/// <summary>What a dinosaur needs for its next evolution.</summary>
[Unfinished("nobody evolves here")]
public sealed class EvolvePopupUI : Component
{
    public void Initialise(PlayerDino playerDino) { }
}
