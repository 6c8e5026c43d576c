/*
 * Switches the elements of one list off or on: all of them, those tied to one step, or those tied
 * to any step of a tutorial. The public methods all walk Living(), which fills the list if needed
 * and passes over dead elements.
 */
namespace PexloGames;

/// <summary>Disables parts of the interface for new players, and enables them as tutorials reach them.</summary>
public sealed class TutorialUIDisabler : Component
{
    /// <summary>If content sets no list, all such components in the scene are used.</summary>
    public DisableInTutorial[] uiElementList = [];

    bool hasSearched;

    public void DisableUIElements()
    {
        foreach (var element in Living()) element.DisableElement();
    }

    public void EnableAllUIElements()
    {
        foreach (var element in Living()) element.EnableElement();
    }

    public void EnableUIElementsForStep(TutorialStepScriptable step)
    {
        foreach (var element in Living())
            if (element.enableOnStep == step) Enable(element, showImmediately: true);
    }

    public void EnableUIElementsForTutorial(TutorialScriptable tutorial, bool showImmediately)
    {
        // An element without a step belongs to no tutorial and stays as it is.
        foreach (var element in Living())
            if (element.enableOnStep is { } step && tutorial.tutorialStepScriptables.Contains(step)) Enable(element, showImmediately);
    }

    static void Enable(DisableInTutorial element, bool showImmediately)
    {
        element.EnableElement();
        if (showImmediately) element.Object.Get<UIParent>()?.Show();
    }

    IEnumerable<DisableInTutorial> Living()
    {
        // Searches once, when the first caller starts to enumerate. A list set in content is kept,
        // and an empty result is not searched for again, so elements that join the scene later are
        // missed.
        if (!hasSearched && uiElementList.Length == 0)
            uiElementList = [.. Object.Scene!.Roots.SelectMany(static root => root.GetAllBelow<DisableInTutorial>(alsoInactive: true))];
        hasSearched = true;
        for (int i = 0; i < uiElementList.Length; i++)
        {
            if (uiElementList[i].IsAlive) yield return uiElementList[i];
            else Debug.LogError("Element null at index: " + i);
        }
    }
}
