namespace PexloGames;

public partial class InSceneRefActivation
{
    /// <summary>False if they run only when the player can see the area.</summary>
    public bool performBeforeFadeIn = true;

    partial Signal<SceneReference> Moment => performBeforeFadeIn ? StoryPlay.AreaPrepared : StoryPlay.AreaEntered;
}
