/*
 * Passes age and tutorial progress to LogEvent with the value 1. An age is logged only if the
 * player is over 13.
 */
namespace PexloGames;

public partial class SocialNetworkAppEventLogger
{
    public void LogNewUserAge(bool playerOver13)
    {
        if (playerOver13) LogEvent("PlayerOver13Created", 1);
    }

    /// <summary>
    /// The frame's name and index travel as parameters, so the event name stays the same for all
    /// frames.
    /// </summary>
    public void LogTutorialStageBegin(string eventName, int frameIndex) =>
        LogEvent("TutorialFrameCompleted", 1, new() { ["Tutorial Event Name"] = eventName, ["Tutorial Frame Index"] = frameIndex });
}
