namespace PexloGames;

/// <summary>Heals a dinosaur with what the player has for it.</summary>
[Unfinished("it heals nobody")]
public sealed class HealingUI : Component
{
    public bool Initialized { get; private set; }

    public void Initialize() => Initialized = true;
    public void SetDinoToHeal(Dino dino) { }
}
