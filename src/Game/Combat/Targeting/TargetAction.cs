namespace PexloGames;

/// <summary>The action at a target, and the way in which its end is reported.</summary>
public sealed class TargetAction
{
    public required Action actionToPerform { get; init; }

    /// <summary>Called with the callback for the end of the action.</summary>
    public Action<Action>? subActionFinishedCallback { get; init; }

    /// <summary>Called with the same callback to remove it.</summary>
    public Action<Action>? unsubActionFinishedCallback { get; init; }

    /// <summary>If set, the player goes closer than necessary, as far as the ground allows.</summary>
    public float? nearerIfHeCan { get; init; }

    /// <summary>He cannot turn back any more, as in the middle of a leap: his keys count again at the end.</summary>
    public bool isPastReturn { get; set; }
}
