using Microsoft.Data.Sqlite;

namespace Engine;

/// <summary>Both stores of a game, and the way of their changes to disk: beside the game, one transaction at a time.</summary>
sealed class PreferenceBook
{
    const double retrySeconds = 2;

    /// <summary>A copy is never older than that, so that no damage costs more.</summary>
    const double secondsBetweenCopies = 120;

    /// <summary>A larger piece does not hold up the frame.</summary>
    const int small = 1000;

    /// <summary>One transaction on its way.</summary>
    sealed class Writing(List<PreferenceChange> changes)
    {
        public readonly List<PreferenceChange> Changes = changes;
        public readonly ManualResetEventSlim IsDone = new();
        public Exception? Failure;
    }

    SaveFile? file;
    Writing? writing;
    double notBefore, copyAt = 10;
    int written, holds;
    bool isFailing;

    public PreferenceStore Plain { get; }
    public PreferenceStore Protected { get; }
    public bool RefusesWrites { get; set; }
    public SaveNews? News { get; set; }

    PreferenceBook(SaveFile? file)
    {
        this.file = file;
        News = file?.News;
        Plain = new(this, file?.Plain ?? []);
        Protected = new(this, file?.Protected ?? []);
    }

    public static PreferenceBook Open(string? folder)
    {
        if (folder is null) return new(null);
        try
        {
            var file = new SaveFile(folder);
            if (file.News is { } news) Log.Warning($"The saves in {folder}: {news}");
            return new(file);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException or NotSupportedException)
        {
            Log.Warning($"The saves in {folder} cannot be opened, so this game will not be saved: {e.Message}");
            return new(null) { News = new(WhyNot(e)) };
        }
    }

    static SaveEvent WhyNot(Exception e) => e switch
    {
        NotSupportedException => SaveEvent.AreTooNew,
        SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_BUSY or SQLitePCL.raw.SQLITE_LOCKED } => SaveEvent.AreInUse,
        IOException held when SaveMark.IsHeld(held) => SaveEvent.AreInUse,
        _ => SaveEvent.CannotBeOpened,
    };

    /// <summary>Starts to write what changed in this frame, unless the last piece is still on its way.</summary>
    public void BeginWriting()
    {
        if (file is not null && (writing is null || HasFinished()) && Time.RealSinceStart >= notBefore && HasWork) BeginWriting(file);
    }

    bool HasWork => Plain.HasChanged || Protected.HasChanged || IsCopyDue;
    bool IsCopyDue => written > 0 && Time.RealSinceStart >= copyAt;

    void BeginWriting(SaveFile to)
    {
        if (IsCopyDue)
        {
            (written, copyAt) = (0, Time.RealSinceStart + secondsBetweenCopies);
            Begin([], to.Tidy);
            return;
        }
        var changes = TakeChanges();
        written += changes.Count;
        Begin(changes, () => to.Write(changes));
    }

    /// <summary>A frame is over when it is on disk; it was written while the picture was drawn.</summary>
    public void EndFrame()
    {
        if (writing is null) return;

        if (writing.Changes.Count is > 0 and < small) writing.IsDone.Wait();
        HasFinished();
    }

    /// <summary>Everything that is changed meanwhile waits for the end of the frame, and then goes together.</summary>
    public void HoldWhile(Action changes)
    {
        holds++;
        try
        {
            changes();
        }
        finally
        {
            holds--;
        }
    }

    public void SaveNow()
    {
        if (file is null || holds > 0) return;

        writing?.IsDone.Wait();
        if (writing is not null) HasFinished();
        var changes = TakeChanges();
        if (changes.Count == 0) return;

        writing = new Writing(changes);
        Do(writing, () => file.Write(changes));
        HasFinished();
    }

    public void Close()
    {
        SaveNow();
        if (file is null) return;

        writing = new Writing([]);
        Do(writing, file.Tidy);
        HasFinished();
        file.Close();
        file = null;
    }

    void Begin(List<PreferenceChange> changes, Action write)
    {
        var next = writing = new Writing(changes);
        Background.Run(() => Do(next, write), static _ => { }, static _ => { });
    }

    static bool Do(Writing piece, Action write)
    {
        try
        {
            write();
        }
        catch (Exception e)
        {
            piece.Failure = e;
        }
        piece.IsDone.Set();
        return piece.Failure is null;
    }

    /// <summary>What could not be written is tried again later, with what has changed since.</summary>
    bool HasFinished()
    {
        if (!writing!.IsDone.IsSet) return false;

        var (changes, failure) = (writing.Changes, writing.Failure);
        writing = null;
        if (changes.Count == 0)
        {
            if (failure is not null) Log.Warning($"The saves could not be copied: {failure.Message}");
            return true;
        }
        if (failure is not null)
        {
            notBefore = Time.RealSinceStart + retrySeconds;
            foreach (var change in changes) (change.IsProtected ? Protected : Plain).ChangeAgain(change.Key);
        }
        if (failure is not null != isFailing) TellFailure(failure);
        return true;
    }

    /// <summary>Once when it begins, and once when it is over.</summary>
    void TellFailure(Exception? failure)
    {
        isFailing = failure is not null;
        News = new(isFailing ? SaveEvent.CannotBeWritten : SaveEvent.AreWrittenAgain);
        Log.Warning(isFailing ? $"The game cannot be saved and tries again: {failure!.Message}" : "The game is saved again");
    }

    List<PreferenceChange> TakeChanges()
    {
        List<PreferenceChange> changes = [];
        Plain.TakeChanges(false, changes);
        Protected.TakeChanges(true, changes);
        return changes;
    }
}
