namespace PexloGames;

/// <summary>Name, level and health over somebody's head.</summary>
[Unfinished("it shows nothing")]
public sealed class BattleEntityOverlay : Component
{
    public void Initialize(Dino dino) { }
}
