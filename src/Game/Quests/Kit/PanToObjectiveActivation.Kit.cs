/*
 * Clears performedThisSession unless performOncePerSession is set, which lets the activation run
 * again.
 */
namespace PexloGames;

public partial class PanToObjectiveActivation
{
    public bool performOncePerSession = true;

    partial void ShowAgain() => performedThisSession &= performOncePerSession;
}
