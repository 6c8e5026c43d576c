namespace Engine;

/// <summary>What can happen to the saves that the player should know of.</summary>
public enum SaveEvent
{
    /// <summary>They were damaged or gone, and their copy has taken their place.</summary>
    WentBack,

    /// <summary>What was written last is gone. The game goes on from what was there before.</summary>
    EndIsMissing,

    /// <summary>They are damaged and so is the copy. What could be read is there.</summary>
    PartIsMissing,

    /// <summary>Nothing could be read, and there is no copy.</summary>
    AreLost,

    /// <summary>The last run broke off. All until then is there.</summary>
    SurvivedCrash,

    // Nothing of this game will be kept.
    AreInUse,
    AreTooNew,
    CannotBeOpened,

    // While he plays.
    CannotBeWritten,
    AreWrittenAgain,
}

/// <param name="SavedAt">By the player's clock: how far back the game went.</param>
/// <param name="Log">If another run's log tells more than this one's.</param>
public sealed record SaveNews(SaveEvent What, DateTime? SavedAt = null, string? Log = null)
{
    /// <summary>The game has no saves and would forget everything at its end.</summary>
    public bool IsKeptOut => What is SaveEvent.AreInUse or SaveEvent.AreTooNew or SaveEvent.CannotBeOpened;
}
