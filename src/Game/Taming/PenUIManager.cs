/*
 * Gives null for both dialogs, so callers have to check before they use one.
 */
namespace PexloGames;

/// <summary>The dialogs of the pen.</summary>
[Unfinished("there are no dialogs")]
public sealed class PenUIManager : Component
{
    public MoveCapturedDinoMenuManager? MoveDinoManager => null;
    public SystemDialogPopup? SellDinoPopupInstance => null;
}
