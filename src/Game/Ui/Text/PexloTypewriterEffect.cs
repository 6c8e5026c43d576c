namespace PexloGames;

/// <summary>A typewriter that writes only when it is told to, not each time it is shown.</summary>
public sealed class PexloTypewriterEffect : Typewriter
{
    protected override void OnEnabled() { }
}
