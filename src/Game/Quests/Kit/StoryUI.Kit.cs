namespace PexloGames;

public partial class StoryUI
{
    /// <summary>The panel of the current objective. It is narrower on screens with a cut-out.</summary>
    public SceneObject? questDetails;

    public Grid ProgressQuestGrid => progressQuestsGrid;

    public void MakeNarrow(bool isNarrow) => questDetails.Alive()?.LocalScale = isNarrow ? new(0.9f, 0.9f, 1) : Vector3.One;
}
