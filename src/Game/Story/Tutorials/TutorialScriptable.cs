namespace PexloGames;

/// <summary>A tutorial as a data asset, independent of any scene. Its steps enable parts of the interface.</summary>
public sealed partial class TutorialScriptable : DataAsset, ITutorial
{
    public bool runDisableUiElements = true;

    /// <summary>Earlier tutorials whose enabled parts of the interface are enabled in this one from the start.</summary>
    public TutorialScriptable[] enableUiElementsActivatedIn = [];
    public bool showEnabledUiElementsImmediately;
    public TutorialStepScriptable[] tutorialStepScriptables = [];

    public IReadOnlyList<ITutorialStep> TutorialSteps => tutorialStepScriptables;
    public bool RunDisableUIElements => runDisableUiElements;
}
