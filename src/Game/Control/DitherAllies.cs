namespace PexloGames;

/// <summary>Lets the player see his enemy through his team mates.</summary>
[Unfinished("team mates stay solid")]
public sealed class DitherAllies
{
    public void DitherAllAllies() { }
    public void UnditherAllAllies() { }
}
