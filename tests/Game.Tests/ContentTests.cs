namespace PexloGames.Tests;

public class ContentTests
{
    /// <summary>Whatever is made from them adds the objects that they name.</summary>
    static readonly string[] unfinished = ["dinosaurs/Dinosaur", "dinosaurs/Flyer", "matches/Food"];

    [Fact]
    public void The_main_scene_opens()
    {
        using var game = new GameHost("MainScene");
        Assert.NotNull(game.Do(() => Objects.Named("Services")));
    }

    /// <summary>A mistake is told when a file is read. The game reads most of them only when the player gets there, and new ones perhaps never.</summary>
    [Fact]
    public void Every_template_and_asset_can_be_read()
    {
        using var game = new GameHost(showsSamples: true);
        game.Do(() =>
        {
            foreach (string folder in Folders("templates"))
                foreach (var template in Assets.Templates(folder))
                    if (!unfinished.Contains(template.Path) && !WantsSettings(template.Path)) Assert.NotNull(template.Original);
            foreach (string folder in Folders("assets")) Assert.NotEmpty(Assets.LoadAll<DataAsset>(folder));
        });
    }

    /// <summary>Without samples some templates have less in them, and a mistake would stand in every player's log.</summary>
    [Fact]
    public void What_the_game_builds_behind_the_loading_screen_has_all_that_it_needs()
    {
        using var game = new GameHost("MainScene");
        game.Do(GameStart.BuildTemplates);
    }

    /// <summary>Where a picture is missing the game shows nothing, and says nothing.</summary>
    [Fact]
    public void Every_picture_that_content_names_is_there()
    {
        using var game = new GameHost();
        var missing = game.Do(() => ((string[])["assets", "scenes", "templates"])
            .SelectMany(static part => Directory.GetFiles(Repository.Folder("content/" + part), "*.json", SearchOption.AllDirectories))
            .SelectMany(static file => Pictures(ContentNode.Parse(file, File.ReadAllText(file))))
            .Where(static named => !Sprite.Exists(named.Text.TrimStart('~')))
            .Select(static named => $"There is no picture '{named.Text}' ({Path.GetFileName(named.File)}, line {named.Line})").ToArray());
        Assert.True(missing.Length == 0, string.Join('\n', missing));
    }

    /// <summary>Their names begin with a small letter, those of objects with a capital. What follows a $ is only known where the template is used.</summary>
    static IEnumerable<ContentNode> Pictures(ContentNode node) => node.Items.SelectMany(Pictures).Concat(node.Fields.SelectMany(static field =>
        field is not { Key: "sprite" or "icon" or "spriteName" or "actionSprite" or "picture", Value.Kind: ContentKind.Text } ? Pictures(field.Value)
        : field.Value.Text.TrimStart('~') is [>= 'a' and <= 'z', ..] name && !name.Contains('$') ? [field.Value] : []));

    static IEnumerable<string> Folders(string part) =>
        Directory.GetDirectories(Repository.Folder("content/" + part)).Select(static folder => Path.GetFileName(folder));

    /// <summary>One has no usual value, and without it nothing can be made.</summary>
    static bool WantsSettings(string template)
    {
        string file = Repository.Folder($"content/templates/{template}.json");
        return ContentNode.Parse(file, File.ReadAllText(file))["settings"]?.Fields.Values.Any(static usual => usual.Kind == ContentKind.Null) == true;
    }
}
