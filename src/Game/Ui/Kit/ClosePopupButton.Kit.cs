namespace PexloGames;

public partial class ClosePopupButton
{
    /// <summary>True if the popups below are closed as well.</summary>
    public bool clearAndShowNothing;

    partial void CloseAll()
    {
        if (clearAndShowNothing && popup.Alive() is { Showing: true } open) open.ClearPopup();
    }
}
