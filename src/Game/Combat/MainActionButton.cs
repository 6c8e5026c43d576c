namespace PexloGames;

/// <summary>The big button that acts on the present target.</summary>
[Unfinished("it cannot be pressed")]
public sealed class MainActionButton : Component
{
    public Action? actionOnPressed { get; set; }
}
