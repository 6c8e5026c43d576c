/*
 * Compares the picture names used in content and source with those that are drawn, and fails with
 * a list of the missing ones and where they are named. The drawn names are the top fields of two
 * JSON files. Named collects the used ones: PicturesIn descends through the objects and arrays of
 * each content file, where strings directly in an array do not count, and InCode searches the C#
 * text.
 */
using System.Text.Json;
using System.Text.RegularExpressions;

namespace PexloGames.Tests;

public partial class PictureNameTests
{
    static readonly JsonDocumentOptions loose = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    [Fact]
    public void Every_picture_that_content_and_code_name_is_drawn()
    {
        var drawn = new[] { "made/ui/atlas.json", "surfaces.json" }.Select(file => Path.Combine(Repository.Folder("content"), file))
            .Where(File.Exists).SelectMany(Fields).Select(field => field.Name).ToHashSet();
        // A file that does not exist is skipped above, so this known name shows that the list was
        // really read.
        Assert.Contains("gem", drawn);

        var missing = Named().Where(name => !drawn.Contains(name.Picture)).Select(name => $"{name.Picture} ({name.File})").Distinct().Order();
        Assert.Empty(missing);
    }

    static IEnumerable<(string Picture, string File)> Named()
    {
        string content = Repository.Folder("content"), source = Repository.Folder("src");
        // The whole path is searched for the two words, so a folder above the file counts as well
        // as its own name.
        foreach (string file in Directory.GetFiles(content, "*.json", SearchOption.AllDirectories)
            .Where(file => !file.Contains("made") && !file.Contains("source")))
            foreach (string name in Fields(file).SelectMany(PicturesIn)) yield return (name, Path.GetRelativePath(content, file));

        foreach (string file in Directory.GetFiles(source, "*.cs", SearchOption.AllDirectories))
            foreach (Match match in InCode().Matches(File.ReadAllText(file))) yield return (match.Groups[1].Value, Path.GetFileName(file));
    }

    /// <summary>
    /// Expects an object at the root; an array there would throw.
    /// </summary>
    static IEnumerable<JsonProperty> Fields(string file) => JsonDocument.Parse(File.ReadAllText(file), loose).RootElement.EnumerateObject();

    /// <summary>Names in fields such as "sprite", "icon" and "portraitSpriteEvo1". What a template fills in later begins with $, samples begin with ~.</summary>
    static IEnumerable<string> PicturesIn(JsonProperty field) => field.Value.ValueKind switch
    {
        JsonValueKind.Object => field.Value.EnumerateObject().SelectMany(PicturesIn),
        JsonValueKind.Array =>
            field.Value.EnumerateArray().Where(item => item.ValueKind == JsonValueKind.Object).SelectMany(item => item.EnumerateObject())
            .SelectMany(PicturesIn),
        JsonValueKind.String when InContent().IsMatch(field.Name) && field.Value.GetString() is { Length: > 0 } name && name != "." && !name.Contains('$')
            && !Reference().IsMatch(name) => [name.TrimStart('~')],
        _ => [],
    };

    /// <summary>
    /// Takes "icon", "portraitSprite" and "portraitSpriteEvo1", but not "spriteSize".
    /// </summary>
    [GeneratedRegex("^(sprite|icon|picture)$|Sprite(Name|Evo[0-9])?$|^spriteName")]
    private static partial Regex InContent();

    /// <summary>Fields of components may also refer to a widget that shows a picture, by its path or its capital name.</summary>
    [GeneratedRegex("^[A-Z][A-Za-z]*$|^[A-Z].*/|^/")]
    private static partial Regex Reference();

    /// <summary>
    /// Finds gem in spriteName = "gem"; and passes names with braces, which are put together at run
    /// time.
    /// </summary>
    [GeneratedRegex("""[sS]prite(?:Name)?\w* = "([^"{}]+)"[;,)]""")]
    private static partial Regex InCode();
}
