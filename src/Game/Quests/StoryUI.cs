namespace PexloGames;

/// <summary>The page of the story: its quests, and with which dinosaur the player goes where.</summary>
[Unfinished("there is no story")]
public sealed class StoryUI : Component
{
    static readonly PerGame<StoryUI?> only = new(() => null);

    public static StoryUI? instance => only.Value.Alive();

    public void DinoSelected(DinoCard card) { }

    protected override void OnCreated() => only.Value = this;
}
