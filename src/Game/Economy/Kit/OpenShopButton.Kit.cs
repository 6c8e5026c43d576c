/*
 * Switches whether the button that opens the shop takes clicks.
 */
namespace PexloGames;

public partial class OpenShopButton
{
    [ByName] public void Disable() => button.ToggleClickability(false);
    [ByName] public void Enable() => button.ToggleClickability(true);
}
