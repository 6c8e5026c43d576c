/*
 * Asks WalkingKeys anew at each access; the setters ignore their value, so only the keys change
 * the state.
 */
namespace PexloGames;

/// <summary>Input from the keys alone.</summary>
public sealed class KeyboardJoypawnInput : AbstractJoypawnInput
{
    public override Vector3 InputDirection => WalkingKeys.Direction;
    public override bool IsPressed { get => WalkingKeys.WentDown; set { } }
    public override bool IsDown { get => WalkingKeys.AreHeld; set { } }
}
