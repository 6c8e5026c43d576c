namespace PexloGames;

/// <summary>Describes one button of a menu wheel. Its label also decides when it is available.</summary>
[ContentRecord]
public sealed class ContextWheelElementSettings
{
    /// <summary>An existing button. If it is not set, one is created when the wheel starts.</summary>
    public SceneObject? buttonToUse;
    public string labelName = "";
    public string iconSpriteName = "";
    public bool placeLabelAutomatically;
    public ContextWheelButtonType contextWheelButtonType;
    public Calls? action;
}
