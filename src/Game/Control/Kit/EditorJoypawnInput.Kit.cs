/*
 * Treats the joystick and the walking keys alike: either raises OnInputPressed and counts as held.
 */
namespace PexloGames;

public partial class EditorJoypawnInput
{
    public override bool IsDown { get => touchJoystick.stick.isHeld || WalkingKeys.AreHeld; set { } }

    protected override void Tick()
    {
        if (touchJoystick.GetPressed() || WalkingKeys.Direction != default) OnInputPressed?.Invoke();
    }
}
