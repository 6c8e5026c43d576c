namespace PexloGames;

/// <summary>Leads to one menu, and is marked while that menu is open.</summary>
[Unfinished("it does nothing yet")]
public sealed class LeftNavButton : Component
{
    public ViewNames viewToShow;
    public bool disableOnPVP;
}
