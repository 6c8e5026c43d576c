/*
 * Raises OnInputPressed while the joystick reports a press; IsDown merely stores what it is given.
 */
namespace PexloGames;

public partial class DeadJoypawnInput
{
    public override bool IsDown { get; set; }

    protected override void Tick()
    {
        if (touchJoystick.GetPressed()) OnInputPressed?.Invoke();
    }
}
