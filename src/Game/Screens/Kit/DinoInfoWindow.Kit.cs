/*
 * Closes the live window through its popup, or does nothing when there is none.
 */
namespace PexloGames;

public partial class DinoInfoWindow
{
    public static void Hide() => instance?.HideExposed();
}
