using System.Text.Json.Nodes;

namespace Modeller.Land;

/// <summary>What the descriptions say about one thing.</summary>
public sealed class Description(string file, string name, JsonObject words)
{
    public string File { get; } = file;
    public string Name { get; } = name;
    public string Shape => Text("shape", Name);
    public int Seed { get; } = (int?)words["seed"] ?? 1;

    public float Number(string word, float usual) => (float?)words[word] ?? usual;

    public string Text(string word, string usual) => (string?)words[word] ?? usual;

    public bool Has(string word) => words.ContainsKey(word);

    /// <summary>One colour, or two: that of the foot and that of the top.</summary>
    public Paint Paint(string word, string usual = "#B98A5A") => words[word] switch
    {
        JsonArray pair => Land.Paint.Of((string)pair[0]!, (string)pair[1]!),
        JsonValue one => Land.Paint.Of((string)one!),
        _ => Land.Paint.Of(usual),
    };
}
