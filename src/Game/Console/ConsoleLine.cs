using System.Globalization;

namespace PexloGames;

/// <summary>A line of the console, split into command and number.</summary>
public readonly record struct ConsoleLine(string Command, int Value)
{
    const int valueWithoutNumber = 1;

    /// <summary>
    /// Finds the command in a line, or returns null. The first registered one counts, but not if it is only a part of a longer command
    /// in the line: "resettime" does not contain "reset".
    /// </summary>
    public static ConsoleLine? Read(string line, IReadOnlyList<string> commands)
    {
        string? command = commands.FirstOrDefault(word => Has(word)
            && !commands.Any(longer => longer.Length > word.Length && Contains(longer, word) && Has(longer)));
        return command is null ? null : new(command, ValueOf(line.Trim(command.ToCharArray())));

        bool Has(string word) => Contains(line, word);
    }

    static bool Contains(string text, string word) => text.Contains(word, StringComparison.Ordinal);

    /// <summary>A missing or invalid number becomes the default value.</summary>
    static int ValueOf(string text) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int value) ? value : valueWithoutNumber;
}
