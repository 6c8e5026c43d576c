/*
 * Lets other code set previousMax, and changes nothing else.
 */
namespace PexloGames;

public partial class BarDisplay
{
    public void UpdatePreviousMax(float newMax) => previousMax = newMax;
}
