/*
 * Stores the action, shows its icon and clears the button's earlier click listeners.
 */
namespace PexloGames;

public partial class ActionButton
{
    public void SetDefaultButtonAction(string spriteName, Action? action)
    {
        actionOnPressed = action;
        Show(spriteName, on: actionIconSprite);
        button.Clicks.Clear();
    }
}
