/*
 * Lets other classes read which display type is set.
 */
namespace PexloGames;

public partial class QuestDisplayPopout
{
    public Display DisplayType => displayType;
}
