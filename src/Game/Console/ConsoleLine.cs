using System.Globalization;

namespace PexloGames;

/// <summary>A written line, understood: which command it means, and with which number.</summary>
public readonly record struct ConsoleLine(string Command, int Value)
{
    const int valueWithoutNumber = 1;

    /// <summary>
    /// Null if no command is in it. The one that was registered first counts, but never a piece of a longer one that is written there:
    /// "resettime" does not reset the game.
    /// </summary>
    public static ConsoleLine? Read(string line, IReadOnlyList<string> commands)
    {
        string? command = commands.FirstOrDefault(word => Has(word) && !commands.Any(longer => longer.Length > word.Length && Contains(longer, word) && Has(longer)));
        return command is null ? null : new(command, ValueOf(line.Trim(command.ToCharArray())));

        bool Has(string word) => Contains(line, word);
    }

    static bool Contains(string text, string word) => text.Contains(word, StringComparison.Ordinal);

    /// <summary>What is no number, or too large for one, is the usual value.</summary>
    static int ValueOf(string text) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int value) ? value : valueWithoutNumber;
}
