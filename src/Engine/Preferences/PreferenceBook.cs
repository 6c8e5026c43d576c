using Microsoft.Data.Sqlite;

namespace Engine;

/// <summary>Holds both stores of a game and writes their changes to disk beside the game, one transaction at a time.</summary>
sealed class PreferenceBook
{
    const double retrySeconds = 2;

    /// <summary>How long the game may not notice that its file was deleted or moved.</summary>
    const double secondsBetweenLooks = 5;

    /// <summary>The age at which the copy is replaced. Damage to the saves costs no more progress than this.</summary>
    const double secondsBetweenCopies = 120;

    /// <summary>The frame waits for smaller transactions only.</summary>
    const int fewChanges = 1000;

    /// <summary>Something that is being written.</summary>
    /// <param name="isAnew">True if everything is written to a new file, because the old one is gone.</param>
    sealed class Writing(List<PreferenceChange> changes, bool isAnew = false)
    {
        public readonly List<PreferenceChange> Changes = changes;
        public readonly bool IsAnew = isAnew;
        public readonly ManualResetEventSlim IsDone = new();
        public Exception? Failure;
    }

    readonly Lazy<SaveThread> thread = new(static () => new SaveThread());
    SaveFile? file;
    Writing? writing, copying;
    double notBefore, lookAt = secondsBetweenLooks, copyAt = 10;
    int written, holds;
    bool isFailing;

    public PreferenceStore Plain { get; }
    public PreferenceStore Protected { get; }
    public bool RefusesWrites { get; set; }

    /// <summary>The message about a repair is saved, and comes back at the next start unless it is set to null before.</summary>
    public SaveNews? News
    {
        get;
        set
        {
            if (value is null && field == Unread) Plain.Delete(SaveFile.UnreadNews);
            field = value ?? Unread;
        }
    }

    SaveNews? Unread => SaveNews.Parse(Plain.GetText(SaveFile.UnreadNews));

    PreferenceBook(SaveFile? file)
    {
        this.file = file;
        Plain = new(this, file?.Plain ?? []);
        Protected = new(this, file?.Protected ?? []);
        News = Unread;
    }

    public static PreferenceBook Open(string? folder)
    {
        if (folder is null) return new(null);
        try
        {
            var book = new PreferenceBook(new SaveFile(folder));
            if (book.News is { } news) Log.Warning($"The saves in {folder}: {news}");
            return book;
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

    bool HasWork => HasChanged || IsCopyDue || Time.RealSinceStart >= lookAt;
    bool HasChanged => Plain.HasChanged || Protected.HasChanged;
    bool IsCopyDue => written > 0 && Time.RealSinceStart >= copyAt && copying is null or { IsDone.IsSet: true };

    void BeginWriting(SaveFile to)
    {
        lookAt = Time.RealSinceStart + secondsBetweenLooks;
        var (next, write) = Next(to);
        written += next.Changes.Count;
        bool copies = IsCopyDue && !next.IsAnew;
        writing = next;
        thread.Value.Do(() => Do(next, () =>
        {
            if (copies) to.Tidy(); // first, because it frees space on a full disk
            write();
        }));
        if (copies) BeginCopying(to);
    }

    void BeginCopying(SaveFile from)
    {
        copyAt = Time.RealSinceStart + secondsBetweenCopies;
        written = 0;
        var next = copying = new Writing([]);
        var all = All;
        Background.Run(() => Do(next, () => from.Copy(all)), _ => TellIfNotCopied(next), static _ => { });
    }

    /// <summary>Waits until the changes of this frame are on disk. They were written while the picture was drawn.</summary>
    public void EndFrame()
    {
        if (writing is null) return;

        if (writing is { Changes.Count: < fewChanges, IsAnew: false } || RunningGame.Current.Setup.WaitForBackground) writing.IsDone.Wait();
        HasFinished();
    }

    /// <summary>Collects all changes that are made in the call, and saves them in one transaction. If the call fails, it has changed nothing.</summary>
    public void HoldWhile(Action changes)
    {
        var (plain, secret) = (Plain.Values, Protected.Values);
        holds++;
        try
        {
            changes();
        }
        catch
        {
            Plain.GoBackTo(plain);
            Protected.GoBackTo(secret);
            throw;
        }
        finally
        {
            holds--;
        }
    }

    public void SaveNow()
    {
        if (file is null || holds > 0) return;

        FinishWriting();
        if (HasChanged) WriteNow(file);
    }

    public void Close()
    {
        if (file is null) return;

        FinishWriting();
        WriteNow(file);
        copying?.IsDone.Wait();
        copying = new Writing([]);
        Do(copying, () =>
        {
            file.Copy(All);
            file.Tidy();
        });
        TellIfNotCopied(copying);
        file.Close();
        file = null;
        if (thread.IsValueCreated) thread.Value.Dispose();
    }

    PreferenceChange[] All => [.. Plain.All(false), .. Protected.All(true)];

    /// <summary>What is to be written next: the changes, or everything if the file is gone.</summary>
    (Writing, Action) Next(SaveFile to)
    {
        List<PreferenceChange> changes = [];
        Plain.TakeChanges(false, changes);
        Protected.TakeChanges(true, changes);
        if (!to.IsGone) return (new(changes), () => to.Write(changes));

        var all = All;
        var running = copying;
        void WriteAnew()
        {
            running?.IsDone.Wait(); // both write the copy
            to.WriteAnew(all);
        }
        return (new(changes, isAnew: true), WriteAnew);
    }

    void FinishWriting()
    {
        writing?.IsDone.Wait();
        if (writing is not null) HasFinished();
    }

    void WriteNow(SaveFile to)
    {
        bool isAnew;
        do
        {
            (writing, var write) = Next(to);
            isAnew = writing.IsAnew;
            Do(writing, write);
            HasFinished();
        }
        while (to.IsGone && !isAnew);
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

    static void TellIfNotCopied(Writing copy)
    {
        if (copy.Failure is { } failure) Log.Warning($"The saves could not be copied: {failure.Message}");
    }

    /// <summary>Checks the running transaction. If it has failed, its changes are written again later.</summary>
    bool HasFinished()
    {
        if (!writing!.IsDone.IsSet) return false;

        var changes = writing.Changes;
        bool isAnew = writing.IsAnew;
        var failure = writing.Failure;
        writing = null;
        if (failure is not null)
        {
            foreach (var change in changes) (change.IsProtected ? Protected : Plain).ChangeAgain(change.Key);
            lookAt = 0;
            if (file is { IsGone: true } && !isAnew) return true; // the next attempt writes everything anew
            notBefore = Time.RealSinceStart + retrySeconds;
        }
        else if (isAnew) Log.Warning("The saves were deleted or moved while the game ran. Everything was written anew");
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
}
