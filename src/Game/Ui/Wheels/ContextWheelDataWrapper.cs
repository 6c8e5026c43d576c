namespace PexloGames;

/// <summary>One kind of wheel, and the few copies of it that take turns.</summary>
[ContentRecord]
public sealed class ContextWheelDataWrapper
{
    public Template contextWheelPrefab = null!;
    public SceneObject uiRoot = null!;
    public int maxNumberOfContextWheel = 2;

    /// <summary>The one whose turn it is next.</summary>
    public int pointer { get; set; }
    public ContextWheelUnit[] pool { get; set; } = [];
}
