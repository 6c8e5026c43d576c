/*
 * Sends events to Analytics. The static helpers pass them straight on, while the instance methods
 * go through LogEvent with their parameters as pairs of name and value.
 */
namespace PexloGames;

public partial class AnalyticsEventLogger
{
    public static void LogCustomEvent(string eventName) => Analytics.Log(eventName);
    public static void LogCustomEvent(string eventName, params IEnumerable<(string Name, object Value)> parameters) => Analytics.Log(eventName, parameters);

    public void LogNewUserAge(bool playerOver13)
    {
        // For a player who is not over 13 nothing is logged.
        if (playerOver13) LogEvent("PlayerOver13Created", ("", ""));
    }

    /// <summary>
    /// The event is the same for all frames; the group and the index tell them apart.
    /// </summary>
    public void LogTutorialFrameStart(string eventName, int frameIndex) =>
        LogEvent(Analytics.TutorialComplete, (Analytics.GroupId, eventName), (Analytics.Index, frameIndex));
}
