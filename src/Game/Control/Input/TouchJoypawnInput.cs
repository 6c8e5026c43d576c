namespace PexloGames;

/// <summary>Input from a joystick on the screen.</summary>
public partial class TouchJoypawnInput : AbstractJoypawnInput
{
    public TouchJoystick touchJoystick = null!;

    public override Vector3 InputDirection => touchJoystick.GetAxis();
    public override bool IsPressed { get => touchJoystick.GetPressed(); set { } }
}
