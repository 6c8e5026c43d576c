namespace PexloGames;

/// <summary>One step of a tutorial. It raises an event when the player has done what it asks for.</summary>
public interface ITutorialStep
{
    Signal<ITutorialStep> StepFinished { get; }

    bool IsComplete { get; }

    void StartStep();

    /// <summary>Stops waiting for the player and undoes what the step has changed.</summary>
    void UnsubscribeEvents();
}

/// <summary>A step with a text and something to point at.</summary>
public interface ITutorialUIStep : ITutorialStep
{
    string LabelText { get; }

    /// <summary>In interface units.</summary>
    int LabelMaxWidth { get; }
    bool ShowLabelInFixedPosition { get; }
    SceneObject? LabelOverridePosition { get; }
    SceneObject? IndicatorTarget { get; }

    /// <summary>The direction from the target to the text. If it is zero, the text chooses a free side.</summary>
    Vector3 IndicateFromDirection { get; }
}

/// <summary>A step that ends when the player presses OK or uses a certain object.</summary>
public interface ITutorialUIActionStep : ITutorialUIStep
{
    bool UseOkButton => false;
    SceneObject? ActionTarget { get; }
}
