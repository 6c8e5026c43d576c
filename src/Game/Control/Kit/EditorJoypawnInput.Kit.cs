namespace PexloGames;

public partial class EditorJoypawnInput
{
    public override bool IsDown { get => touchJoystick.stick.isHeld || WalkingKeys.AreHeld; set { } }
}
