namespace PexloGames;

public partial class MainViewNavigator
{
    /// <summary>False if a drag of the player does not end a movement to a target.</summary>
    public bool canStopDrag = true;

    partial bool CanBeStopped => canStopDrag;
}
