namespace PexloGames;

/// <summary>No movement, whatever the player does.</summary>
public sealed partial class DeadJoypawnInput : AbstractJoypawnInput
{
    public TouchJoystick touchJoystick = null!;

    public override Vector3 InputDirection => default;
    public override bool IsPressed { get; set; }
}
