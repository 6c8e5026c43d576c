namespace PexloGames;

/// <summary>One thing that the player has to do. It notices by itself when he has done it.</summary>
public interface ITutorialStep
{
    event Action<ITutorialStep>? StepFinished;

    bool IsComplete { get; }

    void StartStep();

    /// <summary>It waits no longer, and gives back what it had taken from the player.</summary>
    void UnsubscribeEvents();
}

/// <summary>A step that tells the player what to do, and shows him where.</summary>
public interface ITutorialUIStep : ITutorialStep
{
    string LabelText { get; }

    /// <summary>In units of the interface.</summary>
    int LabelMaxWidth { get; }
    bool ShowLabelInFixedPosition { get; }
    SceneObject? LabelOverridePosition { get; }
    SceneObject? IndicatorTarget { get; }

    /// <summary>Where the words stand, seen from the target. Zero leaves it to them.</summary>
    Vector3 IndicateFromDirection { get; }
}

/// <summary>A step that is over when the player says so, or when he uses a certain thing.</summary>
public interface ITutorialUIActionStep : ITutorialUIStep
{
    bool UseOkButton { get; }
    SceneObject? ActionTarget { get; }
}
