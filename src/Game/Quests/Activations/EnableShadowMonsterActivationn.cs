/*
 * Listens until the player enters the area named Snow, and one second later toggles on the first
 * shadow monster found.
 */
namespace PexloGames;

/// <summary>Makes shadow monsters appear on the player's next visit to the snow.</summary>
public sealed class EnableShadowMonsterActivationn : QuestActivation
{
    const string snow = "Snow";
    const float secondsToWait = 1;

    public override void StopActivation() => Unhear(StoryPlay.AreaEntered, OnNewScene);

    protected override void ActivateImpl() => Hear(StoryPlay.AreaEntered, OnNewScene);

    void OnNewScene(SceneReference scene)
    {
        if (scene.SceneName != snow) return;

        // Only here does it stop listening by itself, so one activation serves a single visit.
        StopActivation();
        OversightModel.Instance.After(Wait.Seconds(secondsToWait), static () => Objects.First<ShadowMonster>()?.Toggle(true));
    }
}
