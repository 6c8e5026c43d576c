namespace PexloGames;

/// <summary>The player's dinosaur goes home, and he goes on on foot.</summary>
public sealed class ReturnMountedDinoToHabitatActivation : QuestActivation
{
    /// <summary>Not before he comes to the base himself.</summary>
    public bool returnDinoOnBaseSceneLoaded;

    protected override void ActivateImpl()
    {
        if (returnDinoOnBaseSceneLoaded) EnvironmentSceneChanger.NewSceneLoaded += OnNewScene;
        else ReturnDino();
    }

    protected override void OnUnloaded() => EnvironmentSceneChanger.NewSceneLoaded -= OnNewScene;

    void OnNewScene(SceneReference scene)
    {
        if (!IsBaseInStory(scene)) return;

        EnvironmentSceneChanger.NewSceneLoaded -= OnNewScene;
        ReturnDino();
    }

    static void ReturnDino()
    {
        if (PlayerSpawner.instance?.localPlayerRiderScript?.MountedDino is not { } dino) return;

        Debug.Log("Returning dino to habitat");
        HabitatManager.Instance.ReturnToHabitat(dino);
    }
}
