/*
 * Supplies the label and marker data of a step that is kept as an asset; a subclass has to say
 * where the marker points and can replace the text.
 */
namespace PexloGames;

/// <summary>A step that finds its target by itself.</summary>
public abstract class TutorialUIStepScriptable : TutorialStepScriptable, ITutorialUIStep
{
    public string tutorialStepText = "";
    public int labelMaxWidth = 200;
    public bool showLabelInFixedPosition;
    public SceneTransformExposedRef labelOverridePos = new();
    public Vector3 indicateFromDirection;

    public virtual string LabelText => tutorialStepText;
    public int LabelMaxWidth => labelMaxWidth;
    public bool ShowLabelInFixedPosition => showLabelInFixedPosition;
    /// <summary>
    /// Resolves the reference at each read instead of keeping the object, which belongs to a scene
    /// that can be unloaded.
    /// </summary>
    public SceneObject? LabelOverridePosition => labelOverridePos.Resolve();
    public abstract SceneObject? IndicatorTarget { get; }
    public Vector3 IndicateFromDirection => indicateFromDirection;
}
