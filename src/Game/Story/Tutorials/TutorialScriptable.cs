namespace PexloGames;

/// <summary>A tutorial that belongs to the story and not to a scene. Parts of the interface wait for its steps.</summary>
public sealed class TutorialScriptable : DataAsset, ITutorial
{
    public bool runDisableUiElements = true;

    /// <summary>Earlier tutorials. The widgets that they have unlocked stay unlocked in this one.</summary>
    public TutorialScriptable[] enableUiElementsActivatedIn = [];
    public bool showEnabledUiElementsImmediately;
    public TutorialStepScriptable[] tutorialStepScriptables = [];

    public IReadOnlyList<ITutorialStep> TutorialSteps => tutorialStepScriptables;
    public IReadOnlyList<TutorialStepScriptable> TutorialStepList => tutorialStepScriptables;
    public bool RunDisableUIElements => runDisableUiElements;
}
