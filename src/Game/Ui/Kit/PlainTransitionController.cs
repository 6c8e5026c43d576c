/*
 * Switches the cover on in Setup and leaves both fades to transformationUI, which receives the
 * caller's action. The fade methods do not activate this object themselves, so Setup comes first
 * if it is inactive.
 */
namespace PexloGames;

/// <summary>Covers the screen while something changes behind it.</summary>
public sealed class PlainTransitionController : Component
{
    public Camera transitionCamera = null!;
    public TransformationUI transformationUI = null!;
    public SceneObject? transitionPanel;

    public void Setup(Vector3 cameraPosition) => Object.ActiveSelf = true;
    public void FadeIn(Action function) => transformationUI.StartFadeIn(function);
    public void FadeOut(Action function) => transformationUI.StartFadeOut(function);
}
