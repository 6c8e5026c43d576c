namespace PexloGames;

/// <summary>The local player's kills and his team.</summary>
public sealed class PvPScoreUI : Component
{
    public Label killCountLabel = null!;
    public Sprite teamFlag = null!;

    public void UpdatePlayerScore(int newScore) => killCountLabel.text = Terms.Number(newScore);
    public void SetTeamColour(Colour color) => teamFlag.Colour = color;
}
