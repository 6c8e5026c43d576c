namespace PexloGames;

/// <summary>Shows the whistle while there is a dinosaur to call.</summary>
[Unfinished("the button is always there")]
public sealed class WhistleButton : Component
{
    /// <summary>On another object than this one, which must go on looking.</summary>
    public Button button = null!;

    [ByName] public void OnPressed() { }
}
