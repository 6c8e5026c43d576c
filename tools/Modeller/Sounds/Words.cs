using System.Globalization;

namespace Modeller.Sounds;

/// <summary>
/// One line of a description: a kind, perhaps a name, and settings as key=value. A value is a number (440), a note (C5),
/// one chosen anew each time (200..400) or a glide over the whole sound (300>900>200).
/// </summary>
sealed class Words
{
    readonly Dictionary<string, string> settings = [];

    public readonly string Kind, Name = "";

    public Words(string line)
    {
        string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Kind = words[0];
        foreach (string word in words.Skip(1))
        {
            int equals = word.IndexOf('=');
            if (equals < 0) Name = word;
            else settings[word[..equals]] = word[(equals + 1)..];
        }
    }

    public bool Has(string key) => settings.ContainsKey(key);

    public string Text(string key, string usual) => settings.GetValueOrDefault(key, usual);

    /// <summary>A value that is written as a plain number.</summary>
    public double Number(string key, double usual) =>
        settings.TryGetValue(key, out string? text) ? double.Parse(text, CultureInfo.InvariantCulture) : usual;

    public double Number(string key, double usual, Dice dice) => settings.TryGetValue(key, out string? text) ? Read(text, dice) : usual;

    public Curve Curve(string key, string usual, Dice dice) => ReadCurve(Text(key, usual), dice);

    /// <summary>Several numbers, as in 0.1:0.6:0.5.</summary>
    public double[] Numbers(string key, string usual) =>
        [.. Text(key, usual).Split(':', ',').Select(text => double.Parse(text, CultureInfo.InvariantCulture))];

    public static Curve ReadCurve(string text, Dice dice) => new([.. text.Split('>').Select(value => Read(value, dice))]);

    public static double Read(string text, Dice dice)
    {
        string[] range = text.Split("..");
        if (range.Length == 2)
        {
            double from = Read(range[0], dice), to = Read(range[1], dice);
            return from > 0 && to > 0 ? from * SteadyMath.Power(to / from, dice.Next()) : dice.Next(from, to);
        }
        return char.IsLetter(text[0]) ? Notes.Hertz(Notes.Parse(text)) : double.Parse(text, CultureInfo.InvariantCulture);
    }
}
