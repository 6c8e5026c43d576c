namespace PexloGames;

/// <summary>A button of a menu wheel.</summary>
public sealed class ContextButton : Component
{
    public Button button = null!;
    public Label? buttonLabel;
    public Sprite? iconSprite;
    public UITween? uITween;
    public bool placeLabelAutomatically = true;

    /// <summary>False if its action is not possible now. The wheel leaves it out then.</summary>
    [FromCode] public bool isFunctional = true;

    /// <summary>True while a tutorial asks for another button.</summary>
    public bool TutorialHidden { get; set; }
}
