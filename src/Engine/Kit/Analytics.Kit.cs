/*
 * Holds fixed names as constants, so that all callers spell them alike.
 */
namespace Engine;

public static partial class Analytics
{
    public const string TutorialComplete = "tutorial_complete";
    public const string GroupId = "group_id";
    public const string Index = "index";
}
