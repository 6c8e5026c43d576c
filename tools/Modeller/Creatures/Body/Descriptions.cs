namespace Modeller.Creatures;

enum Age { Young = 1, Adult, Mighty }

/// <summary>
/// The text about all creatures. "species B like=A" begins with everything that is written about A; a "base" is only there
/// to be like, or to be put in by "with BASE". A line that begins with ages ("young", "young,mighty") is only for these.
/// </summary>
sealed class Descriptions
{
    readonly Dictionary<string, (Line Head, List<Line> Lines)> creatures = [];

    public IEnumerable<string> Names => creatures.Where(creature => creature.Value.Head.Word == "species").Select(creature => creature.Key);

    public Descriptions(string text)
    {
        List<Line> current = [];
        foreach (var line in Line.Read(text))
        {
            if (line.Word is not ("species" or "base"))
            {
                current.AddRange(line.Word == "with" ? creatures[line.Arguments[0]].Lines : [line]);
                continue;
            }
            string like = line.Text("like", "");
            current = like == "" ? [] : [.. creatures[like].Lines];
            var head = like == "" ? line : line with { Options = creatures[like].Head.Options.Concat(line.Options).GroupBy(o => o.Key).ToDictionary(o => o.Key, o => o.Last().Value) };
            creatures.Add(line.Arguments[0], (head, current));
        }
    }

    public Line Head(string name) => creatures[name].Head;

    public IEnumerable<Line> Lines(string name, Age age) => creatures[name].Lines.Select(line => For(age, line)).OfType<Line>();

    static Line? For(Age age, Line line)
    {
        string[] ages = line.Word.Split(',');
        if (!ages.All(word => Enum.TryParse<Age>(word, true, out _))) return line;
        if (!ages.Contains(age.ToString(), StringComparer.OrdinalIgnoreCase)) return null;
        return line with { Word = line.Arguments[0], Arguments = line.Arguments[1..] };
    }
}
