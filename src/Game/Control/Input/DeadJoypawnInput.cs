namespace PexloGames;

/// <summary>No movement. Others can still notice that the player tries to steer.</summary>
public sealed partial class DeadJoypawnInput : AbstractJoypawnInput
{
    public TouchJoystick touchJoystick = null!;

    public override Vector3 InputDirection => default;
    public override bool IsPressed { get; set; }

    protected override void Tick()
    {
        if (touchJoystick.GetPressed()) OnInputPressed?.Invoke();
    }
}
