namespace PexloGames;

/// <summary>Pulses while a dinosaur could learn more.</summary>
[Unfinished("nothing pulses")]
public sealed class PulseOnUnspentPoints : Component
{
    public void SetDino(PlayerDino dino) { }
}
