/*
 * Holds a scroll view that may be missing, so check it before use.
 */
namespace PexloGames;

public partial class DinoIndexViewParent
{
    public ScrollView? dinoScrollView;
}
