/*
 * Checks the texts of the content folder against each other and against the templates, assets and
 * source code that use them. Files finds the files, Read and Words parse them, and Shown and the
 * regular expressions pick out what a player gets to read. German is searched as raw text instead:
 * a term counts as translated if it stands there in quotes before a colon. Several tests describe
 * what is missing in a lazy query, which does its work only when Assert.Empty goes through it.
 */
using System.Text.RegularExpressions;

namespace PexloGames.Tests;

public partial class TermTests
{
    static readonly string content = Repository.Folder("content");

    /// <summary>What is missing is shown as it is, in every language.</summary>
    [Fact]
    public void All_words_on_the_screens_are_there_to_be_translated()
    {
        var english = Words("English");
        // Shown goes down through lists and fields and returns values of text, accept, decline and
        // menuTitle that have more than one lower-case letter: Ride is returned, OK and an empty
        // text are not. The text itself is the key looked up in English.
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
        // Without a SearchOption only files directly in the folder are read; those in the folders
        // of the languages are left to the next test.
        foreach (string file in Directory.GetFiles(Path.Combine(content, "texts"), "*.json"))
            foreach (var (term, words) in Words(Path.GetFileNameWithoutExtension(file)))
            {
                Assert.True(english.TryGetValue(term, out var original), $"'{term}' is not in English");
                // Parameters come sorted, so a translation may name them in another order, but
                // must name each as often as the English does.
                Assert.Equal(Parameters(original!.Text), Parameters(words.Text));
            }
    }

    /// <summary>What stands in a language's folder may have its English where it is used, in the story or in the code.</summary>
    [Fact]
    public void More_of_a_language_translates_what_the_game_says_with_the_same_parameters()
    {
        var english = Words("English");
        // Terms come out of the parser without escapes, while the game's files are searched as raw
        // text. Therefore \" becomes a plain quote here, and further down a line break in a term
        // becomes \n, as it is written in the files.
        string game = string.Concat(((string[])["assets", "templates", "scenes"]).SelectMany(folder => Files(Path.Combine(content, folder), "*.json"))
            .Concat(Files(Repository.Folder("src/Game"), "*.cs")).Select(File.ReadAllText)).Replace("\\\"", "\"");
        // Collected instead of asserted one by one, so that a single run names them all.
        List<string> mistakes = [];
        foreach (string file in Directory.GetDirectories(Path.Combine(content, "texts")).SelectMany(folder => Files(folder, "*.json")))
            foreach (var (term, words) in Read(file).Fields)
            {
                // A key of English.json has its English there. Any other term must be the English
                // sentence itself and stand somewhere in the game's files.
                string? original = english.GetValueOrDefault(term)?.Text
                    ?? (game.Contains(term.ReplaceLineEndings("\\n"), StringComparison.Ordinal) ? term : null);
                if (original is null) mistakes.Add($"'{term}' ({Path.GetFileName(file)}) is neither in English.json nor said anywhere");
                else if (!Parameters(original).SequenceEqual(Parameters(words.Text)))
                    mistakes.Add($"'{term}' ({Path.GetFileName(file)}) has other parameters in English");
            }
        Assert.True(mistakes.Count == 0, string.Join('\n', mistakes));
    }

    [Fact]
    public void What_the_code_says_is_translated()
    {
        string texts = German();
        // Said takes the text that comes first in a call such as Say, also after a condition:
        // Say(isLate ? "Too late" : "Now") gives "Too late". It needs a lower-case letter, so
        // "AMOUNT" is passed over. The text keeps its escapes, as does the raw German it is
        // searched in.
        var missing = Files(Repository.Folder("src/Game"), "*.cs").Where(static file => !file.Contains("Console"))
            .SelectMany(static file => Said().Matches(File.ReadAllText(file)).Select(said => (File: Path.GetFileName(file), Text: said.Groups[1].Value)))
            .Where(said => !texts.Contains($"\"{said.Text}\":", StringComparison.Ordinal));
        Assert.Empty(missing);
    }

    /// <summary>An ability has the name of its class.</summary>
    [Fact]
    public void Names_of_abilities_and_what_a_template_passes_on_are_translated()
    {
        string texts = German();
        // Each file stands for one ability, except those in which an abstract class is declared.
        var abilities = ((string[])["Spells", "Talents"]).SelectMany(static folder => Files(Repository.Folder("src/Game/Combat/Abilities/" + folder), "*.cs"))
            .Where(static file => !File.ReadAllText(file).Contains("abstract class")).Select(static file => WordEnd().Replace(Path.GetFileNameWithoutExtension(file), "$0 "));
        // PassedOn takes title, words, says and does from the templates, if the value has a blank
        // in it and does not begin with ~, $ or /.
        var missing = Files(Path.Combine(content, "templates"), "*.json").Where(static file => Path.GetFileName(file) != "Gallery.json")
            .SelectMany(static file => PassedOn().Matches(File.ReadAllText(file)).Select(static said => said.Groups[1].Value))
            .Concat(abilities).Where(text => !texts.Contains($"\"{text}\":", StringComparison.Ordinal));
        Assert.Empty(missing);
    }

    [Fact]
    public void German_has_all_that_English_has()
    {
        string texts = German();
        var missing = Words("English").Keys.Where(term => !texts.Contains($"\"{term}\":", StringComparison.Ordinal));
        Assert.Empty(missing);
    }

    /// <summary>Its description has the name of its file.</summary>
    [Fact]
    public void Everything_that_can_be_made_is_described()
    {
        var english = Words("English");
        // A recipe in Saddle.json needs the key RecipeDesc/Saddle, or ResearchRecipeDesc/Saddle if
        // its recipeType is RESEARCH.
        var missing = Files(Path.Combine(content, "assets"), "*.json").Select(Read).Where(static asset => asset["$type"]?.Text == "CraftingRecipe")
            .Select(static recipe => (recipe["recipeType"]?.Text == "RESEARCH" ? "Research" : "") + "RecipeDesc/" + Path.GetFileNameWithoutExtension(recipe.File))
            .Where(term => !english.ContainsKey(term));
        Assert.Empty(missing);
    }

    /// <summary>
    /// Joined without parsing, so the searches rely on the colon standing directly after the
    /// closing quote of a key.
    /// </summary>
    static string German() => string.Concat(Files(Path.Combine(content, "texts"), "Deutsch.json").Concat(Files(Path.Combine(content, "texts", "Deutsch"), "*.json"))
        .Select(File.ReadAllText));

    /// <summary>Words in capitals are parameters.</summary>
    [GeneratedRegex(@"\b(?:Say|ShowInfo|Refuse|GoOnAlone|Tell\.Player|Tell\.News|Tell\.Ask)\((?:[^""();]+ \? )?""((?:[^""\\]|\\.)*[a-z](?:[^""\\]|\\.)*)""")]
    private static partial Regex Said();

    /// <summary>More than one word: a single one may be the name of an object.</summary>
    [GeneratedRegex(@"""(?:title|words|says|does)"": ""([^~$/""][^""]* [^""]*)""")]
    private static partial Regex PassedOn();

    /// <summary>
    /// The capital is only looked at and not consumed, so the replacement puts a blank behind the
    /// small letter: FireBreath becomes "Fire Breath".
    /// </summary>
    [GeneratedRegex("[a-z](?=[A-Z])")]
    private static partial Regex WordEnd();

    /// <summary>Or they would go on naming the old key when the deed gets another one.</summary>
    [Fact]
    public void Sentences_name_a_deed_and_not_its_key() => Assert.DoesNotContain(Files(Path.Combine(content, "texts"), "*.json").SelectMany(static file => Read(file).Fields)
        .SelectMany(static sentence => new[] { sentence.Key, sentence.Value.Text }), static words => Key().IsMatch(words));

    /// <summary>
    /// Finds "press E" and "mit der Leertaste". The word boundary at the end keeps "with Ember"
    /// out, where E is only the beginning of a word.
    /// </summary>
    [GeneratedRegex(@"\b(?:[Ww]ith|[Pp]ress|[Hh]old|[Mm]it|[Dd]rück|[Hh]alte)(?: de[rn]| die)? (?:[A-Z0-9]|Space|Shift|Ctrl|Control|Tab|Esc|Leertaste|Umschalt|Strg)\b")]
    private static partial Regex Key();

    static string[] Files(string folder, string pattern) => Directory.GetFiles(folder, pattern, SearchOption.AllDirectories);

    static OrderedDictionary<string, ContentNode> Words(string language) => Read(Path.Combine(content, "texts", language + ".json")).Fields;

    static ContentNode Read(string file) => ContentNode.Parse(file, File.ReadAllText(file));

    /// <summary>Samples begin with ~, what a template fills in with $. Numbers and signs need no translation.</summary>
    static IEnumerable<ContentNode> Shown(ContentNode node) => node.Items.SelectMany(Shown).Concat(node.Fields.SelectMany(field =>
        field is { Key: "text" or "accept" or "decline" or "menuTitle", Value: { Kind: ContentKind.Text, Text: [not ('~' or '$'), ..] words } } && words.Count(char.IsLower) > 1 ? [field.Value] : Shown(field.Value)));

    /// <summary>
    /// Cuts at each opening brace and keeps what comes before the closing one: "Only {AMOUNT} of
    /// {DINO} left" gives AMOUNT and DINO. What stands before the first brace is skipped, and a
    /// name used twice is returned twice.
    /// </summary>
    static IEnumerable<string> Parameters(string words) => words.Split('{').Skip(1).Select(part => part.Split('}')[0]).Order();
}
