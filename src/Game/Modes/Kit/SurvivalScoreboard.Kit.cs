namespace PexloGames;

public partial class SurvivalScoreboard
{
    [ByName] public void CloseScoreboard() => Hide();
}
