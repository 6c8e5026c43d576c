namespace Engine;

/// <summary>The client for a social network. The default one cancels every request, always on the game's thread.</summary>
public static class SocialNetwork
{
    static readonly PerGame<SocialNetworkClient> client = new(() => new SocialNetworkClient(), lasting: true);

    public static SocialNetworkClient Client
    {
        get => client.Value;
        set => client.Value = value;
    }
}

public class SocialNetworkClient
{
    public virtual bool IsInitialised { get; protected set; }
    public virtual bool IsLoggedIn => false;

    /// <summary>The second callback is called with false when the network's own window hides the game, and with true afterwards.</summary>
    public virtual void Initialise(Action done, Action<bool> gameIsShown)
    {
        IsInitialised = true;
        Later(done);
    }

    public virtual void ActivateApp() { }
    public virtual void LogInToRead(IReadOnlyList<string> permissions, Action<SocialResult> done) => Cancel(done);
    public virtual void LogInToPublish(IReadOnlyList<string> permissions, Action<SocialResult> done) => Cancel(done);

    public virtual void ShareFeed(string recipient, string link, string linkName, string caption, string description, string picture, string mediaSource,
        Action<SocialResult> done) => Cancel(done);
    public virtual void ShareLink(string content, string title, string description, string photo, Action<SocialResult> done) => Cancel(done);

    /// <summary>The form contains texts and files by the names of their fields.</summary>
    public virtual void Request(string path, string method, IReadOnlyDictionary<string, FormField> form, Action<SocialResult> done) => Cancel(done);

    public virtual void LogEvent(string name, float? sum = null, IReadOnlyDictionary<string, object>? parameters = null) =>
        EventLog.Add("social", name, sum, parameters);

    static void Cancel(Action<SocialResult> done) => Later(() => done(new SocialResult { IsCancelled = true }));

    static void Later(Action action) => Background.Run(static () => true, _ => action(), static _ => { });
}

public sealed record SocialResult
{
    public string Error { get; init; } = "";
    public bool IsCancelled { get; init; }
    public string PostId { get; init; } = "";
    public IReadOnlyDictionary<string, object> Values { get; init; } = new Dictionary<string, object>();
}

/// <summary>A text, or a file with its name.</summary>
public sealed record FormField(string Text, byte[]? File = null);
