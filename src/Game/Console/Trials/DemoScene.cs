/*
 * Sets the main camera's X angle to 45 or 90 degrees on a click. Without a camera at the start,
 * the buttons get no handler.
 */
namespace PexloGames;

/// <summary>Two buttons that tilt the camera.</summary>
public sealed class DemoScene : Component
{
    public Button btn45 = null!, btn90 = null!;

    protected override void OnStarted()
    {
        if (Camera.Main?.Object is not { } eye) return;

        btn45.Clicks.Add(() => SetXRotation(eye, 45));
        btn90.Clicks.Add(() => SetXRotation(eye, 90));
    }

    /// <summary>
    /// The other two angles are kept.
    /// </summary>
    static void SetXRotation(SceneObject t, float angle) => t.LocalRotation = Turn.By(Turn.Angles(t.LocalRotation) with { X = angle });
}
