namespace PexloGames;

/// <summary>Asks the player to rate the game.</summary>
[Unfinished("it asks nothing")]
public sealed class RateUsPanel : PopupWindow
{
    public override bool GoesWhenHidden => true;

    public static void OpenRateLink() { }
}
