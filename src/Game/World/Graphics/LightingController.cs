namespace PexloGames;

/// <summary>Enables the sun of the active scene and disables all others.</summary>
public sealed class LightingController : Component
{
    Sun? activeLight;

    protected override void OnCreated()
    {
        if (Objects.All<LightingController>().Any(other => other != this))
        {
            Objects.Destroy(Object);
            return;
        }
        KeepOverLoadsManager.KeepOverLoads(Object);
        Hear(Scenes.ActiveChanged, ChangeActiveLight);
    }

    void ChangeActiveLight(Scene previousScene, Scene newScene)
    {
        activeLight.Alive()?.Enabled = false;
        activeLight = newScene.Roots.SelectMany(root => root.GetAllBelow<Sky>()).FirstOrDefault()?.sun;
        activeLight.Alive()?.Enabled = true;
    }
}
