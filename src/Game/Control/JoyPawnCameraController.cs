namespace PexloGames;

/// <summary>A place that goes along with the player, for cameras and quests to hold on to.</summary>
[Unfinished("it stands still")]
public sealed class JoyPawnCameraController : Component
{
    static readonly PerGame<JoyPawnCameraController?> instance = new(() => null);

    public static JoyPawnCameraController? Instance => instance.Value.Alive();

    public void SetEnabled(bool active) { }
    public void SetJoyPawnCameraControllerParent(bool isUsingAnimatorParent) { }
    public void SetRotation(Quaternion rotation) => Object.Rotation = rotation;
}
