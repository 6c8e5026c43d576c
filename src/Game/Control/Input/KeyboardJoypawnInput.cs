namespace PexloGames;

/// <summary>The player steers with the walking keys alone.</summary>
public sealed class KeyboardJoypawnInput : AbstractJoypawnInput
{
    public override Vector3 InputDirection => WalkingKeys.Direction;
    public override bool IsPressed { get => WalkingKeys.WentDown; set { } }
    public override bool IsDown { get => WalkingKeys.AreHeld; set { } }
}
