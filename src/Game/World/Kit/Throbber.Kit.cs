/*
 * Ends the throbbing and restores the initial scale at once.
 */
namespace PexloGames;

public partial class Throbber
{
    public void Reset()
    {
        IsThrobbing = false;
        Object.LocalScale = initialScale;
    }
}
