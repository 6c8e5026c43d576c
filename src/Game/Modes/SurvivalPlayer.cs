namespace PexloGames;

/// <summary>Hunger and thirst of a dinosaur that survives alone.</summary>
[Unfinished("nobody gets hungry")]
public sealed class SurvivalPlayer : PexloNetBehaviour
{
    public SurvivalResource hungerResource { get; } = new();
    public SurvivalResource thirstResource { get; } = new();

    public void OnKill(BattleEntity killedEntity) { }
    public void OnKilled() { }
    public void OnRevived() { }
}
