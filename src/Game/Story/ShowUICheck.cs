namespace PexloGames;

/// <summary>Lets other pages hide a widget although its group is shown.</summary>
public sealed class ShowUICheck : Component
{
    public bool keepDisabled;
}
