/*
 * Shows this view and hides its counterpart, if that one still exists.
 */
namespace PexloGames;

public partial class AbilityDescriptionUI
{
    [ByName]
    public void ShowThisAndHideOther()
    {
        Show();
        otherUI.Alive()?.Hide();
    }

    public void Hide() => Object.ActiveSelf = false;
}
