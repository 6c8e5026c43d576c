namespace PexloGames;

/// <summary>Clears whole herds away, for good.</summary>
public sealed class DisableDinoMobsActivation : InSceneActivation
{
    public DinoMob[] dinoMobsToDisable = [];

    public override void Activate(SceneReference sceneRef)
    {
        foreach (var mob in dinoMobsToDisable) mob.Alive()?.ClearDinosAndDisable();
    }
}
