namespace PexloGames;

/// <summary>Closes the popup it lies in.</summary>
[Unfinished("it does nothing yet")]
public sealed class ClosePopupButton : Component
{
    public bool clearAndShowNothing;
}
