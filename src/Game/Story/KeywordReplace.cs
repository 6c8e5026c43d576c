namespace PexloGames;

/// <summary>Fills the names of the player and his dinosaur into the lines of a conversation.</summary>
public sealed class KeywordReplace : Component
{
    /// <summary>The name in the texts that stands for the player.</summary>
    public const string PLAYER_NAME_KEY = "Robin";

    const string dinoNameKey = "[HorseName]", anyDino = "my horse";

    /// <summary>In a line that contains both names, only the player's is replaced.</summary>
    public string CheckIfReplaceable(string term) =>
        term.Contains(PLAYER_NAME_KEY, StringComparison.Ordinal) ? term.Replace(PLAYER_NAME_KEY, Net.PlayerName.DisplayName(), StringComparison.Ordinal)
        : term.Replace(dinoNameKey, Game.LocalRider?.MountedDino is { characterData.Name: { Length: > 0 } name } ? name : anyDino, StringComparison.Ordinal);
}
