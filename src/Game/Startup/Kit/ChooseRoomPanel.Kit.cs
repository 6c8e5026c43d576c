/*
 * Gives ChooseRoomPanel a button that may be missing, hence nullable.
 */
namespace PexloGames;

public partial class ChooseRoomPanel
{
    public Button? createRoomButton;
}
