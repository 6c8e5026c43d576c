namespace PexloGames;

/// <summary>Puts names into what people say: the player's, and that of the dinosaur he rides.</summary>
public sealed class KeywordReplace : Component
{
    /// <summary>Lines call the player by this name.</summary>
    public const string PLAYER_NAME_KEY = "Robin";

    const string dinoNameKey = "[HorseName]", anyDino = "my horse";

    /// <summary>In a line with both only the player's name is put in.</summary>
    public string CheckIfReplaceable(string term) =>
        term.Contains(PLAYER_NAME_KEY, StringComparison.Ordinal) ? term.Replace(PLAYER_NAME_KEY, Net.PlayerName.DisplayName(), StringComparison.Ordinal)
        : term.Replace(dinoNameKey, Game.LocalRider?.MountedDino is { characterData.Name: { Length: > 0 } name } ? name : anyDino, StringComparison.Ordinal);
}
