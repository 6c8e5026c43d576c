namespace PexloGames;

public partial class ReturnMountedDinoToHabitatActivation
{
    /// <summary>True if it happens only when the player enters the base.</summary>
    public bool returnDinoOnBaseSceneLoaded;

    partial bool WaitsForBase => returnDinoOnBaseSceneLoaded;

    partial void ReturnInBase()
    {
        if (returnDinoOnBaseSceneLoaded) Hear(StoryPlay.AreaEntered, OnNewScene);
    }

    void OnNewScene(SceneReference scene)
    {
        if (scene != EnvironmentSceneChanger.instance?.BaseScene) return;

        Unhear(StoryPlay.AreaEntered, OnNewScene);
        ReturnDino();
    }
}
