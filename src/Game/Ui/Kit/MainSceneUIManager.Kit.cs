/*
 * Finds the previous view by its name, passes camera moves to the navigator and hides the current
 * view.
 */
namespace PexloGames;

public partial class MainSceneUIManager
{
    public UIView? PreviousView => PreviousViewName is { } name ? GetView(name) : null;

    public override void LookFromAboveAt(SceneObject thing) => mainViewNavigator?.MoveToLookAt(thing);

    /// <summary>Hides the view. Its camera keeps running.</summary>
    public void HideCurrentView(bool instantly)
    {
        if (CurrentView is not { } view) return;

        if (instantly) UIFramework.Instance?.DeactivateUIParents(view.uiParents);
        view.HideView(null, null);
        // Comes after HideView, so that a camera switched off by that call is active again.
        view.viewCamera.Alive()?.Object.ActiveSelf = true;
    }
}
