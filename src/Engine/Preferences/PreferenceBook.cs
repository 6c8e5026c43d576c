using Microsoft.Data.Sqlite;

namespace Engine;

/// <summary>Holds both stores of a game and writes their changes to disk in the background, one transaction at a time.</summary>
sealed class PreferenceBook
{
    const double retrySeconds = 2;

    /// <summary>The age at which the copy is replaced. Damage to the saves costs no more progress than this.</summary>
    const double secondsBetweenCopies = 120;

    /// <summary>The frame waits for smaller transactions only.</summary>
    const int fewChanges = 1000;

    /// <summary>A transaction that is being written.</summary>
    sealed class Writing(List<PreferenceChange> changes)
    {
        public readonly List<PreferenceChange> Changes = changes;
        public readonly ManualResetEventSlim IsDone = new();
        public Exception? Failure;
    }

    SaveFile? file;
    Writing? writing, copying;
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

    /// <summary>Starts to write the changes of this frame, unless the previous transaction is not finished.</summary>
    public void BeginWriting()
    {
        if (file is not null && (writing is null || HasFinished()) && Time.RealSinceStart >= notBefore && HasWork) BeginWriting(file);
    }

    bool HasWork => Plain.HasChanged || Protected.HasChanged || IsCopyDue;
    bool IsCopyDue => written > 0 && Time.RealSinceStart >= copyAt && copying is null or { IsDone.IsSet: true };

    void BeginWriting(SaveFile to)
    {
        var changes = TakeChanges();
        written += changes.Count;
        if (!IsCopyDue)
        {
            writing = Begin(changes, () => to.Write(changes));
            return;
        }
        (written, copyAt) = (0, Time.RealSinceStart + secondsBetweenCopies);
        writing = Begin(changes, () =>
        {
            to.Tidy(); // first, because it frees space on a full disk
            if (changes.Count > 0) to.Write(changes);
        });
        var all = to.All;
        copying = Begin([], () => to.Copy(all));
    }

    /// <summary>Waits until the changes of this frame are on disk. They were written while the picture was drawn.</summary>
    public void EndFrame()
    {
        if (writing is null) return;

        if (writing.Changes.Count < fewChanges) writing.IsDone.Wait();
        HasFinished();
    }

    /// <summary>Collects all changes that are made in the call, and saves them in one transaction.</summary>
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

        copying?.IsDone.Wait();
        writing = new Writing([]);
        Do(writing, () =>
        {
            file.Copy(file.All);
            file.Tidy();
        });
        TellIfNotCopied(writing);
        file.Close();
        file = null;
    }

    static Writing Begin(List<PreferenceChange> changes, Action write)
    {
        var next = new Writing(changes);
        Background.Run(() => Do(next, write), _ => TellIfNotCopied(next), static _ => { });
        return next;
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

    static void TellIfNotCopied(Writing piece)
    {
        if (piece is { Changes.Count: 0, Failure: { } failure }) Log.Warning($"The saves could not be copied: {failure.Message}");
    }

    /// <summary>Checks the running transaction. If it has failed, its changes are written again later.</summary>
    bool HasFinished()
    {
        if (!writing!.IsDone.IsSet) return false;

        var (changes, failure) = (writing.Changes, writing.Failure);
        writing = null;
        if (changes.Count == 0) return true;

        if (failure is not null)
        {
            notBefore = Time.RealSinceStart + retrySeconds;
            foreach (var change in changes) (change.IsProtected ? Protected : Plain).ChangeAgain(change.Key);
        }
        if (failure is not null != isFailing) TellFailure(failure);
        return true;
    }

    /// <summary>Logs a failure once when it begins and once when it is over.</summary>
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
