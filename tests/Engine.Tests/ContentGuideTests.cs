/*
 * Takes the examples out of the README of the content and loads them in a game, so that the guide
 * shows nothing the game would refuse. Regular expressions cut the rows of values, the scene, the
 * template names and the pages out of the text. The rows become fields of a ValueSample in a scene
 * made for the test; the scene and the pages are handed to GameHost as files. Whoever changes the
 * layout of the guide has to keep it in step with these expressions.
 */
using System.Text.RegularExpressions;

namespace PexloGames.Tests;

/// <summary>Has a field for every kind of value that the guide to the content shows.</summary>
public sealed class ValueSample : Component
{
    public float number;
    public string text = "";
    public bool flag;
    public LoadMode choice;
    public LoadMode[] severalChoices = [];
    public Vector3 point;
    public Quaternion turn;
    public Colour colour;
    public Colour colourByNumber;
    public FromTo range;
    public LayerMask layers;
    public List<int> list = [];
    public OrderedDictionary<LoadMode, int> table = [];
    public Curve curve = new();
    public SceneObject? @object;
    public SceneObject[] allObjectsInOne = [];
    public ValueSample? componentOfAnObject;
    public Template? template;
    public DataAsset? dataAsset;
    public DataAsset? newDataAsset;
    public string picture = "";
    public AudioClip? sound;
    public Calls call = new();
    public Calls callWithAValue = new();
    public SceneObject? nothing;

    /// <summary>
    /// Being a property, it is not among the public fields that the test counts against the rows of
    /// the guide.
    /// </summary>
    public string Said { get; private set; } = "";

    [ByName] public void Ring() => Said += "ring ";
    [ByName] public void Say(string word) => Said += word + " ";
}

public partial class ContentGuideTests
{
    [Fact]
    public void Every_value_in_the_guide_can_be_written_so()
    {
        // Only the part before the first second-level heading is searched, so tables further down
        // add no rows.
        var rows = Row().Matches(Guide.Split("\n## ")[0]);
        var fields = rows.Select(row => $"\"{FieldName(row.Groups[1].Value)}\": {row.Groups[2].Value}").ToList();
        // Catches a row too many as well as a field for which the guide has no row.
        Assert.Equal(typeof(ValueSample).GetFields().Length, fields.Count);

        // Bag carries a ValueSample of its own for componentOfAnObject to point to, and its two
        // children are what allObjectsInOne collects. The guide's values refer to these objects by
        // name, so renaming one here breaks its row.
        using var game = new GameHost("Guide", new Dictionary<string, string>
        {
            ["scenes/Guide"] = $$"""
                { "children": { "One": {
                    "ValueSample": { {{string.Join(", ", fields)}} },
                    "children": { "Helmet": {}, "Bag": { "ValueSample": {}, "children": { "Apple": {}, "Rope": {} } } } } } }
                """,
        });
        var one = game.Do(() => Objects.Named("One")!.Get<ValueSample>()!);
        Assert.Equal((2, "Apple", "Bag"), (one.allObjectsInOne.Length, one.allObjectsInOne[0].Name, one.componentOfAnObject!.Object.Name));
        Assert.Equal([LoadMode.Single, LoadMode.Additive], one.severalChoices);
        Assert.Equal((2, 1, "Rider"), (one.table[LoadMode.Additive], one.curve.At(0), one.dataAsset!.AssetName));

        game.Do(one.call.Run);
        game.Do(one.callWithAValue.Run);
        // Ring() and Say("ring") leave the same text, so this shows that the two calls reached one
        // component each.
        Assert.Equal(("ring ", "ring "), (one.Said, one.componentOfAnObject.Said));
    }

    [Fact]
    public void The_scene_and_the_templates_in_the_guide_can_be_taken_as_they_are()
    {
        using var game = new GameHost("Guide", new Dictionary<string, string> { ["scenes/Guide"] = SceneFile().Match(Guide).Groups[1].Value });
        Assert.NotNull(game.Do(() => Objects.Named("Purse/Gems")));

        string[] named = [.. TemplateName().Matches(Guide).Select(name => name.Groups[1].Value).Distinct()];
        Assert.NotEmpty(named);
        // A missing template and one without an Original both give null here, and so both fail.
        Assert.All(named, name => Assert.NotNull(game.Do(() => Assets.Template(name)?.Original)));
    }

    [Fact]
    public void The_pages_in_the_guide_can_be_taken_as_they_are()
    {
        // Group 1 is the whole page with its first line, the comment that names the file, so the
        // loader has to accept comments. Two pages of the same name would make ToDictionary throw.
        var files = PageFile().Matches(Guide).ToDictionary(file => "templates/" + file.Groups[2].Value, file => file.Groups[1].Value);
        Assert.Equal(2, files.Count);

        using var game = new GameHost(texts: files);
        // Assets.Template takes the name without its folder, so the prefix added above is cut off
        // again.
        foreach (string file in files.Keys) Assert.NotNull(game.Do(() => Assets.Template(file["templates/".Length..])));
    }

    static string Guide => File.ReadAllText(Repository.Folder("content/README.md"));

    /// <summary>"colour by number" is colourByNumber; what follows a comma explains only.</summary>
    static string FieldName(string kind)
    {
        string[] words = kind.Split(',')[0].Split(' ');
        // Two spaces in a row would give an empty word, on which word[0] throws.
        return words[0] + string.Concat(words.Skip(1).Select(word => char.ToUpperInvariant(word[0]) + word[1..]));
    }

    /// <summary>
    /// The first cell has to start with a small letter and the second to be code from end to end,
    /// which passes over rules of dashes and headings with a capital.
    /// </summary>
    [GeneratedRegex(@"^\| ([a-z][^|]*) \| `(.+)` \|$", RegexOptions.Multiline)]
    private static partial Regex Row();

    /// <summary>
    /// A scene opens with a brace right after the fence, while a page opens with a comment, so
    /// neither expression takes the other's blocks. The block ends at the first backtick and
    /// therefore cannot contain one.
    /// </summary>
    [GeneratedRegex(@"```jsonc\n(\{[^`]+)```")]
    private static partial Regex SceneFile();

    [GeneratedRegex(@"`(ui/[\w/]+)`")]
    private static partial Regex TemplateName();

    [GeneratedRegex(@"```jsonc\n(// (ui/\S+)\.json[^`]+)```")]
    private static partial Regex PageFile();
}
