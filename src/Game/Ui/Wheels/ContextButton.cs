namespace PexloGames;

/// <summary>One button of a wheel.</summary>
public sealed class ContextButton : Component
{
    public Button button = null!;
    public Label? buttonLabel;
    public Sprite? iconSprite;
    public UITween? uITween;
    public bool placeLabelAutomatically = true;

    /// <summary>A wheel leaves out what cannot be done now.</summary>
    [FromCode] public bool isFunctional = true;

    /// <summary>A lesson wants the player to press another one.</summary>
    public bool TutorialHidden { get; set; }
}
