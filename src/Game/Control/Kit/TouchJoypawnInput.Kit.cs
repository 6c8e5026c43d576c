/*
 * Takes only the joystick into account, for holding as well as for pressing; setting IsDown has no
 * effect.
 */
namespace PexloGames;

public partial class TouchJoypawnInput
{
    public override bool IsDown { get => touchJoystick.stick.isHeld; set { } }

    protected override void Tick()
    {
        if (touchJoystick.GetPressed()) OnInputPressed?.Invoke();
    }
}
