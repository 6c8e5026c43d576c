namespace PexloGames;

/// <summary>A typewriter effect that starts only when it is called, not whenever the label appears.</summary>
public sealed class PexloTypewriterEffect : Typewriter
{
    protected override void OnEnabled() { }
}
