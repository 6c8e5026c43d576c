namespace PexloGames;

/// <summary>The button that lets a player on foot run or sneak.</summary>
[Unfinished("the button does nothing")]
public sealed class MovestyleUI : Component
{
    public event Action<MovementStyle>? OnButtonPressed { add { } remove { } }

    public void StartSneakPrompt() { }
    public void StopSneakPulse() { }
    public void SetMovestyle(MovementStyle style) { }
}
