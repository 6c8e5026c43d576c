/*
 * Adds or removes a callback on the signal that a scene object offers. The overloads for a
 * SceneObject look for a suitable component and hand over to the overload for its type, which
 * touches the signal itself. To stop, pass the same target and the same callback as at the start.
 */
namespace PexloGames;

/// <summary>Lets a tutorial listen to whatever the player can use: a button, a toggle or another <see cref="IActionListenable"/>.</summary>
public static class ActionListenerUtility
{
    public static bool StartListening(SceneObject target, Action actionListener)
    {
        // The order matters when an object has several of these: with both an IActionListenable
        // and a Button, UtilityAction is used and Clicks is left alone.
        if (target.Get<IActionListenable>() is { } action) StartListening(action, actionListener);
        else if (target.Get<IInSceneTutorial>() is { } tutorial) StartListening(tutorial, actionListener);
        else if (target.Get<Button>() is { } button) StartListening(button, actionListener);
        else return TellMissing(target);
        return true;
    }

    public static bool StopListening(SceneObject target, Action actionListener)
    {
        // Same order as in StartListening, so that the callback is looked for on the signal it was
        // added to.
        if (target.Get<IActionListenable>() is { } action) StopListening(action, actionListener);
        else if (target.Get<IInSceneTutorial>() is { } tutorial) StopListening(tutorial, actionListener);
        else if (target.Get<Button>() is { } button) StopListening(button, actionListener);
        else return TellMissing(target);
        return true;
    }

    public static void StartListening(IActionListenable target, Action actionListener) => target.UtilityAction.Add(actionListener);
    public static void StopListening(IActionListenable target, Action actionListener) => target.UtilityAction.Remove(actionListener);

    public static void StartListening(IInSceneTutorial target, Action actionListener)
    {
        // An InSceneTutorial is only enabled by this; its StartTutorial is not called.
        target.Enable();
        target.TutorialFinished.Add(actionListener);
    }

    public static void StopListening(IInSceneTutorial target, Action actionListener)
    {
        // The callback goes first, so nothing that Disable sets off can reach it.
        target.TutorialFinished.Remove(actionListener);
        target.Disable();
    }

    public static void StartListening(Button target, Action actionListener) => target.Clicks.Add(actionListener);
    public static void StopListening(Button target, Action actionListener) => target.Clicks.Remove(actionListener);

    static bool TellMissing(SceneObject target)
    {
        Debug.LogError("No appropriate component found for tutorial action target: " + target.Name);
        return false;
    }
}
