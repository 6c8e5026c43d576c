namespace PexloGames;

/// <summary>The button of a wheel that shows what the next level of a habitat costs.</summary>
[Unfinished("it shows nothing")]
public sealed class UpgradeHabitatButton : Component
{
    public void SetUpgradeDetails(Habitat habitat) { }
}
