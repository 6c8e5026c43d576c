/*
 * A target whose state hangs on one callback: Target stores an action that sends testNumber to the
 * targeter's TestTargetter, EndTargetting clears it, and IsTargetted only tells whether it is set.
 */
namespace PexloGames;

/// <summary>A target that logs its number when it is used.</summary>
public sealed partial class TargettableTest : Component, ITargettable, ITargetData
{
    public float radius, maxTargetDistance = 10;
    public string actionSprite = "";
    public bool useSmallSprite;
    public int priorityIndex, testNumber;

    public bool IsTargettable { get; set; }
    public bool IsTargetted => TargettableActionOnPressed is not null;
    public Action? TargettableActionOnPressed { get; set; }
    public string ActionSprite { get => actionSprite; set => actionSprite = value; }
    public bool UseSmallSprite => useSmallSprite;
    public Action? OnTargetLost { get; set; }
    public int PriorityIndex { get => priorityIndex; set => priorityIndex = value; }
    public float Radius => radius;
    public float MaxTargetDistance => maxTargetDistance;

    public void Target(SceneObject targeter)
    {
        // A targeter without a TestTargetter leaves any earlier action in place. The number is
        // read when the action runs, so a later change of testNumber still counts.
        if (targeter.Get<TestTargetter>() is { } tester) TargettableActionOnPressed = () => tester.PrintNumber(testNumber);
    }

    public void EndTargetting() => TargettableActionOnPressed = null;
    public bool CanTarget(SceneObject targetter) => true;
}
