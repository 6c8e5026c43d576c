namespace PexloGames;

public partial class TutorialStepScriptable
{
    /// <summary>True if the player cannot move during this step.</summary>
    public bool disableMovement;
}
