namespace PexloGames;

/// <summary>What is done to a target on arrival, and how the one who does it tells that he is done.</summary>
public sealed class TargetAction
{
    public required Action actionToPerform { get; init; }

    /// <summary>Gets what is to be called at the end.</summary>
    public Action<Action>? subActionFinishedCallback { get; init; }

    /// <summary>Gets the same again, when it need not be called any more.</summary>
    public Action<Action>? unsubActionFinishedCallback { get; init; }

    /// <summary>Within reach he still goes on to this distance, as far as the ground lets him.</summary>
    public float? nearerIfHeCan { get; init; }

    /// <summary>He cannot turn back any more, as in the middle of a leap: his keys count again at the end.</summary>
    public bool isPastReturn { get; set; }
}
