namespace PexloGames;

public partial class JoypawnInputController
{
    /// <summary>True for the joystick on the screen, which keys move as well. Otherwise both are read separately.</summary>
    public bool useTouchInput = true;

    partial void ReadSeparately(JoyPawn pawn)
    {
        if (!useTouchInput) pawn.groundedInput = editorJoypawnInput;
    }

    public AIJoypawnInput? aiJoypawnInput;

    public AbstractJoypawnInput TouchGroundedJoypawnInput => touchGroundedJoypawnInput;
    public AbstractJoypawnInput TouchFlyingJoypawnInput => flyingJoypawnInput;
    public AbstractJoypawnInput AiJoypawnInput => Steering;

    AIJoypawnInput Steering => aiJoypawnInput = aiJoypawnInput.Alive() ?? Object.Get<AIJoypawnInput>() ?? Object.Add<AIJoypawnInput>();

    /// <summary>Lets the game steer the player to a target.</summary>
    public void ToggleAIInput(SceneObject targetTransform)
    {
        if (target is not { } pawn) return;
        (Steering.targetT, Steering.aiTransform) = (targetTransform, pawn.Object);
        pawn.groundedInput = Steering;
    }

    public bool GroundedInputPressed() => target?.groundedInput?.IsPressed == true;
    public bool GroundedInputDown() => target?.groundedInput?.IsDown == true;
}
