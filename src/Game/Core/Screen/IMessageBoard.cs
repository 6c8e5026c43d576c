namespace PexloGames;

/// <summary>Where the player reads short messages.</summary>
public interface IMessageBoard
{
    bool IsShowingInfo { get; }

    void ShowInfo(string textValue, Func<bool>? isDone = null);
    void ShowNews(string textValue, Func<bool>? isStillNew = null);
    void EndInfo();

    /// <summary>Asks the player, and does it if he agrees. Returns the open question.</summary>
    Component? Ask(string header, string body, Action accepted);
}
