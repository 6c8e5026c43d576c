/*
 * Splits a description into records, one for each line that holds more than a remark. Read is
 * lazy: Parse runs as the result is enumerated, so a malformed line throws only then. Parse cuts
 * off the remark, sorts the words before the colon and leaves each point after it to ParsePoint.
 */
using System.Globalization;

namespace Modeller;

/// <summary>One line of a description: "word arguments name=value : points | points". What follows // is a remark.</summary>
sealed record Line(string Word, string[] Arguments, IReadOnlyDictionary<string, string> Options, IReadOnlyList<Line.Point> Points)
{
    /// <summary>Numbers, which may begin with a name.</summary>
    public sealed record Point(string Name, float[] Numbers)
    {
        public Vector3 Place => new(Numbers[0], Numbers[1], Numbers[2]);
        public float this[int index] => Numbers[index];
        /// <summary>
        /// For numbers at the end that a point may leave out.
        /// </summary>
        public float Get(int index, float otherwise) => index < Numbers.Length ? Numbers[index] : otherwise;
    }

    public float Number(string name, float otherwise) => Options.TryGetValue(name, out string? text) ? Number(text) : otherwise;

    public float Number(int argument) => Number(Arguments[argument]);

    public string Text(string name, string otherwise) => Options.GetValueOrDefault(name, otherwise);

    public bool Has(string option) => Options.ContainsKey(option);

    public static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    public static IEnumerable<Line> Read(string text) => text.Split('\n').Select(Parse).OfType<Line>();

    static Line? Parse(string text)
    {
        // Trim also removes the carriage return of Windows line ends.
        text = text.Split("//")[0].Trim();
        if (text == "") return null;

        int colon = text.IndexOf(':');
        string[] words = Words(colon < 0 ? text : text[..colon]);
        var points = colon < 0 ? [] : text[(colon + 1)..].Split('|').Select(ParsePoint).ToArray();
        // For example, ball 2 size=3 : a 0 1 2 | 4 5 6 gives the word ball, the argument 2, the
        // option size and two points. An option given twice throws.
        return new(
            words[0],
            [.. words.Skip(1).Where(word => !word.Contains('='))],
            words.Where(word => word.Contains('=')).ToDictionary(word => word[..word.IndexOf('=')], word => word[(word.IndexOf('=') + 1)..]),
            points);
    }

    static Point ParsePoint(string text)
    {
        string[] words = Words(text);
        // A point that begins with a digit, sign or decimal point has no name, and Name is then
        // empty.
        bool named = char.IsLetter(words[0][0]);
        return new(named ? words[0] : "", [.. words.Skip(named ? 1 : 0).Select(Number)]);
    }

    static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
}
