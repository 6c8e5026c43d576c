namespace Engine;

/// <summary>Both stores of a game, and the way of their changes to disk: beside the game, one transaction at a time.</summary>
sealed class PreferenceBook
{
    const double retrySeconds = 2;

    /// <summary>A larger piece does not hold up the frame.</summary>
    const int small = 1000, changesBeforeTidying = 20000;

    /// <summary>One transaction on its way.</summary>
    sealed class Writing(List<PreferenceChange> changes)
    {
        public readonly List<PreferenceChange> Changes = changes;
        public readonly ManualResetEventSlim IsDone = new();
        public Exception? Failure;
    }

    SaveFile? file;
    Writing? writing;
    double notBefore;
    int written, holds;

    public PreferenceStore Plain { get; }
    public PreferenceStore Protected { get; }
    public bool RefusesWrites { get; set; }
    public string? Notice { get; set; }

    PreferenceBook(SaveFile? file)
    {
        this.file = file;
        Notice = file?.Notice;
        Plain = new(this, file?.Plain ?? []);
        Protected = new(this, file?.Protected ?? []);
    }

    public static PreferenceBook Open(string? folder)
    {
        if (folder is null) return new(null);
        try
        {
            var file = SaveFile.Open(folder);
            if (file.Notice is { } notice) Log.Warning(notice);
            return new(file);
        }
        catch (Exception e) when (e is Microsoft.Data.Sqlite.SqliteException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"The saves in {folder} cannot be opened, so this game will not be saved: {e.Message}");
            return new(null) { Notice = "Your save cannot be opened, so nothing of this game will be kept. Perhaps the game is already running." };
        }
    }

    /// <summary>Starts to write what changed in this frame, unless the last piece is still on its way.</summary>
    public void BeginWriting()
    {
        if (file is not null && (writing is null || HasFinished()) && Time.RealSinceStart >= notBefore && HasWork) BeginWriting(file);
    }

    bool HasWork => Plain.HasChanged || Protected.HasChanged || written > changesBeforeTidying;

    void BeginWriting(SaveFile to)
    {
        var changes = TakeChanges();
        written += changes.Count;
        if (changes.Count > 0) Begin(changes, () => to.Write(changes));
        else if (written > changesBeforeTidying)
        {
            written = 0;
            Begin([], to.Tidy);
        }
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
        file?.Close();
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

        if (writing.Failure is { } failure)
        {
            Log.Error($"The game could not be saved and tries again: {failure.Message}");
            notBefore = Time.RealSinceStart + retrySeconds;
            foreach (var change in writing.Changes) (change.IsProtected ? Protected : Plain).ChangeAgain(change.Key);
        }
        writing = null;
        return true;
    }

    List<PreferenceChange> TakeChanges()
    {
        List<PreferenceChange> changes = [];
        Plain.TakeChanges(false, changes);
        Protected.TakeChanges(true, changes);
        return changes;
    }
}
