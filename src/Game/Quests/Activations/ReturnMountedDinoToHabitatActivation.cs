namespace PexloGames;

/// <summary>The player's dinosaur goes home, also if it only follows him or waits somewhere, and he goes on on foot.</summary>
public sealed class ReturnMountedDinoToHabitatActivation : QuestActivation
{
    /// <summary>Not before he comes to the base himself.</summary>
    public bool returnDinoOnBaseSceneLoaded;

    protected override void ActivateImpl()
    {
        if (returnDinoOnBaseSceneLoaded) StoryPlay.AreaEntered += OnNewScene;
        else ReturnDino();
    }

    protected override void OnUnloaded() => StoryPlay.AreaEntered -= OnNewScene;

    void OnNewScene(SceneReference scene)
    {
        if (scene != EnvironmentSceneChanger.instance?.BaseScene) return;

        StoryPlay.AreaEntered -= OnNewScene;
        ReturnDino();
    }

    static void ReturnDino()
    {
        if (Game.CurrentOutOfHabitatDino.Alive() is not { } dino) return;

        Debug.Log("Returning dino to habitat");
        HabitatManager.Instance.ReturnToHabitat(dino);
    }
}
