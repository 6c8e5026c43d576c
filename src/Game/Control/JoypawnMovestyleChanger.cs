namespace PexloGames;

/// <summary>Lets the button of the interface say whether the player runs or sneaks.</summary>
[Unfinished("it changes nothing")]
public sealed class JoypawnMovestyleChanger : Component
{
    public void Initialize(MovestyleUI moveStyleUI) { }
    public void HandleButtonPress(MovementStyle style) { }
    public void StartSneakButtonPrompt() { }
}
