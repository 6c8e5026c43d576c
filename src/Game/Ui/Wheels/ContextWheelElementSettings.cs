namespace PexloGames;

/// <summary>One button of a wheel, and what it does. Its name also says when it can be used.</summary>
[ContentRecord]
public sealed class ContextWheelElementSettings
{
    /// <summary>One that is there already. Without it, one is made when the wheel starts.</summary>
    public SceneObject? buttonToUse;
    public string labelName = "";
    public string iconSpriteName = "";
    public bool placeLabelAutomatically;
    public ContextWheelButtonType contextWheelButtonType;
    public Calls? action;
}
