/*
 * Goes through the listed herds at each run, and skips an entry for which Alive returns null.
 */
namespace PexloGames;

/// <summary>Removes whole herds for good.</summary>
public sealed class DisableDinoMobsActivation : InSceneActivation
{
    public DinoMob[] dinoMobsToDisable = [];

    public override void Activate(SceneReference sceneRef)
    {
        foreach (var mob in dinoMobsToDisable) mob.Alive()?.ClearDinosAndDisable();
    }
}
