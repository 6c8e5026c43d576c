/*
 * Remembers which pawn gets input and whether input is on. SetTarget stores the pawn and switches
 * input on, and the two queries ask that pawn's groundedInput.
 */
namespace PexloGames;

/// <summary>Gives the player's pawn its input: the sticks, nothing, or the game's own steering.</summary>
[Unfinished("it only switches")]
public sealed class JoypawnInputController : Component
{
    public bool useTouchInput = true;

    public JoyPawn? target { get => field.Alive(); private set; }
    public bool InputEnabled { get; private set; } = true;

    public AbstractJoypawnInput EditorJoypawnInput => null!;
    public AbstractJoypawnInput TouchGroundedJoypawnInput => null!;
    public AbstractJoypawnInput TouchFlyingJoypawnInput => null!;
    public AbstractJoypawnInput AiJoypawnInput => null!;

    public void SetTarget(JoyPawn target)
    {
        this.target = target;
        // A new target starts with input on, even after ToggleInput(false).
        ToggleDefaultInput();
    }

    public void ToggleDefaultInput() => InputEnabled = true;
    public void ToggleInput(bool on) => InputEnabled = on;
    public void ToggleAIInput(SceneObject targetTransform) { }
    /// <summary>
    /// Comparing with true turns a missing target or input into false. InputEnabled is not
    /// considered.
    /// </summary>
    public bool GroundedInputPressed() => target?.groundedInput.Alive()?.IsPressed == true;
    public bool GroundedInputDown() => target?.groundedInput.Alive()?.IsDown == true;
}
