namespace PexloGames;

public partial class JoypawnInputController
{
    public AbstractJoypawnInput TouchGroundedJoypawnInput => touchGroundedJoypawnInput;
    public AbstractJoypawnInput TouchFlyingJoypawnInput => flyingJoypawnInput;
    public AbstractJoypawnInput AiJoypawnInput => aiJoypawnInput;

    /// <summary>Lets the game steer the player to a target.</summary>
    public void ToggleAIInput(SceneObject targetTransform)
    {
        if (target is not { } pawn) return;
        (aiJoypawnInput.targetT, aiJoypawnInput.aiTransform) = (targetTransform, pawn.Object);
        pawn.groundedInput = aiJoypawnInput;
    }

    public bool GroundedInputPressed() => target?.groundedInput?.IsPressed == true;
    public bool GroundedInputDown() => target?.groundedInput?.IsDown == true;
}
