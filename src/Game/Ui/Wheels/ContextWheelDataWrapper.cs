namespace PexloGames;

/// <summary>One type of menu wheel and its copies, which are used in turn.</summary>
[ContentRecord]
public sealed class ContextWheelDataWrapper
{
    public Template contextWheelPrefab = null!;
    public SceneObject uiRoot = null!;
    public int maxNumberOfContextWheel = 2;

    /// <summary>The index of the copy that is used next.</summary>
    public int pointer { get; set; }
    public ContextWheelUnit[] pool { get; set; } = [];
}
