namespace PexloGames;

[Unfinished("no texts follow anything")]
public sealed class FollowTextDisplayer : Component
{
    public void ShowTextDisplays() { }
    public void HideTextDisplays() { }
}
