namespace PexloGames;

/// <summary>Feeds the dinosaur on show, so that it learns.</summary>
[Unfinished("it has no food")]
public sealed class CharacterFeeder : Component
{
    public void SetCharacterToFeed(Dino dino) { }
    public void RefreshButtonState() { }
}
