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

    static IEnumerable<string> Folders(string part) =>
        Directory.GetDirectories(Repository.Folder("content/" + part)).Select(static folder => Path.GetFileName(folder));

    /// <summary>One has no usual value, and without it nothing can be made.</summary>
    static bool WantsSettings(string template)
    {
        string file = Repository.Folder($"content/templates/{template}.json");
        return ContentNode.Parse(file, File.ReadAllText(file))["settings"]?.Fields.Values.Any(static usual => usual.Kind == ContentKind.Null) == true;
    }
}
