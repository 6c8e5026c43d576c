namespace PexloGames;

/// <summary>Input from the joystick on the screen, or from the keys while it is not used.</summary>
public sealed partial class EditorJoypawnInput : AbstractJoypawnInput
{
    public TouchJoystick touchJoystick = null!;

    public override Vector3 InputDirection => touchJoystick.GetAxis() == default ? WalkingKeys.Direction : touchJoystick.GetAxis();
    public override bool IsPressed { get => touchJoystick.GetPressed() || WalkingKeys.WentDown; set { } }
}
