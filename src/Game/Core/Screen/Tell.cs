namespace PexloGames;

/// <summary>Tells the player something in a short message. Where nobody reads, nothing happens.</summary>
public static class Tell
{
    static readonly PerGame<IMessageBoard?> board = new(() => null);

    static IMessageBoard? Board => board.Value is Component { IsAlive: false } ? null : board.Value;

    /// <summary>True if there is a board, and nothing on it.</summary>
    public static bool IsSilent => Board is { IsShowingInfo: false };

    public static void On(IMessageBoard newBoard) => board.Value = newBoard;

    /// <summary>
    /// Answers what the player has just done, in place of an older message. The answer disappears by itself, and earlier if it is not true any
    /// more.
    /// </summary>
    public static void Player(string words, Func<bool>? isDone = null) => Board?.ShowInfo(words, isDone);

    /// <summary>
    /// Tells the player what he has not asked for. It waits until no other message, journey, film, talk, taming or map is in the way. As soon as isStillNew
    /// returns false it is dropped, or disappears.
    /// </summary>
    public static void News(string words, Func<bool>? isStillNew = null) => Board?.ShowNews(words, isStillNew);

    /// <summary>Removes the message, for example when the player has begun something else.</summary>
    public static void Nothing() => Board?.EndInfo();

    /// <summary>Asks the player before something happens. Returns the open question.</summary>
    public static Component? Ask(string header, string body, Action accepted) => Board?.Ask(header, body, accepted);

    /// <summary>For conditions: tells the player why not, and returns false.</summary>
    public static bool Refuse(string why)
    {
        Player(why);
        return false;
    }
}
