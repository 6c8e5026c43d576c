namespace PexloGames.Tests;

public class TermTests
{
    static readonly string content = Repository.Folder("content");

    /// <summary>What is missing is shown as it is, in every language.</summary>
    [Fact]
    public void All_words_on_the_screens_are_there_to_be_translated()
    {
        var english = Words("English");
        var missing = Directory.GetFiles(Path.Combine(content, "templates"), "*.json", SearchOption.AllDirectories)
            .Where(file => Path.GetFileName(file) != "Gallery.json")
            .SelectMany(file => Shown(Read(file)))
            .Where(node => !english.ContainsKey(node.Text))
            .Select(node => $"'{node.Text}' ({Path.GetFileName(node.File)}, line {node.Line}) is not in content/texts/English.json");
        Assert.Empty(missing);
    }

    [Fact]
    public void Other_languages_translate_what_English_has_with_the_same_parameters()
    {
        var english = Words("English");
        foreach (string file in Directory.GetFiles(Path.Combine(content, "texts"), "*.json"))
            foreach (var (term, words) in Words(Path.GetFileNameWithoutExtension(file)))
            {
                Assert.True(english.TryGetValue(term, out var original), $"'{term}' is not in English");
                Assert.Equal(Parameters(original!.Text), Parameters(words.Text));
            }
    }

    static OrderedDictionary<string, ContentNode> Words(string language) => Read(Path.Combine(content, "texts", language + ".json")).Fields;

    static ContentNode Read(string file) => ContentNode.Parse(file, File.ReadAllText(file));

    /// <summary>Samples begin with ~, what a template fills in with $. Numbers and signs need no translation.</summary>
    static IEnumerable<ContentNode> Shown(ContentNode node) => node.Items.SelectMany(Shown).Concat(node.Fields.SelectMany(field =>
        field is { Key: "text" or "accept" or "decline" or "menuTitle", Value: { Kind: ContentKind.Text, Text: [not ('~' or '$'), ..] words } } && words.Count(char.IsLower) > 1 ? [field.Value] : Shown(field.Value)));

    static IEnumerable<string> Parameters(string words) => words.Split('{').Skip(1).Select(part => part.Split('}')[0]).Order();
}
