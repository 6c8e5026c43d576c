namespace PexloGames;

/// <summary>Lets other screens keep a widget away while its group shows.</summary>
public sealed class ShowUICheck : Component
{
    public bool keepDisabled;
}
