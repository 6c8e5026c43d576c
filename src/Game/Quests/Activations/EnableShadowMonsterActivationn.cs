namespace PexloGames;

/// <summary>The next time the player comes to the snow, something dark waits there.</summary>
public sealed class EnableShadowMonsterActivationn : QuestActivation
{
    const string snow = "Snow";
    const float secondsToWait = 1;

    public override void StopActivation() => EnvironmentSceneChanger.NewSceneLoaded -= OnNewScene;

    protected override void ActivateImpl()
    {
        StopActivation();
        EnvironmentSceneChanger.NewSceneLoaded += OnNewScene;
    }

    protected override void OnUnloaded() => StopActivation();

    void OnNewScene(SceneReference scene)
    {
        if (scene.SceneName != snow || !NetworkRoomInfo.IsStoryRoom) return;

        StopActivation();
        OversightModel.Instance.PerformActionAfterDelay(static () => Objects.First<ShadowMonster>()?.Toggle(true), secondsToWait);
    }
}
