/*
 * Adds an optional close button and a method that closes the scoreboard through Hide.
 */
namespace PexloGames;

public partial class SurvivalScoreboard
{
    public Button? closeButton;

    [ByName] public void CloseScoreboard() => Hide();
}
