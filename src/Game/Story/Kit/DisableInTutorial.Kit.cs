namespace PexloGames;

public partial class DisableInTutorial
{
    /// <summary>True if it can only not be clicked.</summary>
    public bool disableOnly;

    partial bool StaysInSight => disableOnly;
}
