namespace PexloGames;

/// <summary>Notifies a tutorial step in every frame in which the player moves.</summary>
public sealed class JoystickTutorial : Component, IInSceneTutorial
{
    TouchJoystick touchJoystick = null!;

    public Signal TutorialFinished { get; } = new();

    public void StartTutorial() { }
    public void Enable() => Enabled = true;
    public void Disable() => Enabled = false;

    protected override void OnStarted() => touchJoystick = Object.Get<TouchJoystick>()!;

    protected override void Tick()
    {
        if (touchJoystick.GetAxis() != Vector3.Zero) TutorialFinished.Raise();
    }
}
