namespace PexloGames;

/// <summary>The points of a survivor, over his dinosaur.</summary>
[Unfinished("shows none")]
public sealed class SurvivalPointsUI : Component
{
    public void Initialize(SurvivalPlayer player) { }
    public void SetVisible(bool isShown) { }
}
