namespace Engine;

/// <summary>The reasons to inform the player about his saves.</summary>
public enum SaveEvent
{
    /// <summary>The saves were damaged or missing and were replaced by their copy.</summary>
    WentBack,

    /// <summary>The latest changes are lost. The game continues from an earlier state.</summary>
    EndIsMissing,

    /// <summary>The saves and their copy are damaged. Everything readable was kept.</summary>
    PartIsMissing,

    /// <summary>Nothing was readable, and there is no copy.</summary>
    AreLost,

    /// <summary>The game did not close properly the last time. Everything saved until then is there.</summary>
    SurvivedCrash,

    // In these cases nothing is saved.
    AreInUse,
    AreTooNew,
    CannotBeOpened,

    // These happen during the game.
    CannotBeWritten,
    AreWrittenAgain,

    /// <summary>A purchase or sale broke off. Nothing of it was saved, and the game starts again.</summary>
    TradeFailed,
}

/// <param name="SavedAt">By the player's clock: how far back the game went.</param>
/// <param name="Log">If another run's log tells more than this one's.</param>
public sealed record SaveNews(SaveEvent What, DateTime? SavedAt = null, string? Log = null)
{
    /// <summary>True if the game has no access to its saves, so that all progress would be lost at the end.</summary>
    public bool IsKeptOut => What is SaveEvent.AreInUse or SaveEvent.AreTooNew or SaveEvent.CannotBeOpened;

    internal string ToText() => SavedAt is { } time ? $"{What} {DateText.Write(time)}" : $"{What}";

    /// <summary>Returns null if the text contains no message.</summary>
    internal static SaveNews? Parse(string text)
    {
        string[] parts = text.Split(' ', 2);
        return Enum.TryParse<SaveEvent>(parts[0], out var what) ? new(what, parts.Length > 1 ? DateText.Read(parts[1]) : null) : null;
    }
}
