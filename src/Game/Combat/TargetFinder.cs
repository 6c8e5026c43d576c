namespace PexloGames;

/// <summary>Searches what can be targeted around its object.</summary>
[Unfinished("finds nothing")]
public sealed class TargetFinder : Component
{
    public void Initialize(TargetFinder targetFinder) { }
}
