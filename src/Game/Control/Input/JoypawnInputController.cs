namespace PexloGames;

/// <summary>Chooses the input of the player's pawn: joystick and keys, or none.</summary>
public sealed partial class JoypawnInputController : Component
{
    public EditorJoypawnInput editorJoypawnInput = null!;
    public TouchJoypawnInput touchGroundedJoypawnInput = null!;
    public TouchJoypawnInput flyingJoypawnInput = null!;
    public DeadJoypawnInput deadInput = null!;

    public JoyPawn? target { get => field.Alive(); private set; }
    public bool InputEnabled { get; private set; } = true;

    public AbstractJoypawnInput EditorJoypawnInput => editorJoypawnInput;

    public void SetTarget(JoyPawn target)
    {
        this.target = target;
        ToggleDefaultInput();
    }

    /// <summary>Lets the player steer.</summary>
    public void ToggleDefaultInput()
    {
        InputEnabled = true;
        if (target is not { } pawn) return;
        pawn.groundedInput = touchGroundedJoypawnInput;
        pawn.flyingInput = flyingJoypawnInput;
        ReadSeparately(pawn);
    }

    partial void ReadSeparately(JoyPawn pawn);

    public void ToggleInput(bool on)
    {
        if (on) ToggleDefaultInput();
        else
        {
            InputEnabled = false;
            if (target is { } pawn) pawn.groundedInput = deadInput;
        }
    }
}
