namespace PexloGames;

/// <summary>Sends the player's dinosaur home, whether he rides it or it waits somewhere. He continues on foot.</summary>
public sealed class ReturnMountedDinoToHabitatActivation : QuestActivation
{
    /// <summary>True if it happens only when the player enters the base.</summary>
    public bool returnDinoOnBaseSceneLoaded;

    protected override void ActivateImpl()
    {
        if (returnDinoOnBaseSceneLoaded) Hear(StoryPlay.AreaEntered, OnNewScene);
        else ReturnDino();
    }

    void OnNewScene(SceneReference scene)
    {
        if (scene != EnvironmentSceneChanger.instance?.BaseScene) return;

        Unhear(StoryPlay.AreaEntered, OnNewScene);
        ReturnDino();
    }

    static void ReturnDino()
    {
        if (Game.CurrentOutOfHabitatDino.Alive() is not { } dino) return;

        Debug.Log("Returning dino to habitat");
        HabitatManager.Instance.ReturnToHabitat(dino);
    }
}
