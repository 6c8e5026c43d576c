namespace PexloGames.Tests;

public class TemplateTests
{
    /// <summary>Wherever something is written.</summary>
    public static IEnumerable<TheoryDataRow<string>> All
    {
        get
        {
            string folder = Repository.Folder("content");
            return new ContentFolder(folder).Names("templates").Order()
                .Where(name => name.StartsWith("ui/") || File.ReadAllText(Path.Combine(folder, "templates", name + ".json")).Contains("\"text\":"))
                .Select(name => new TheoryDataRow<string>(name));
        }
    }

    /// <summary>At 4:3, 16:9 and 21:9, and with texts as long as they are in other languages.</summary>
    [Theory]
    [MemberData(nameof(All))]
    public void Words_of_a_building_block_fit_in_every_window(string template)
    {
        using var game = new GameHost(texts: new Dictionary<string, string> { ["scenes/Screen"] = """{ "children": { "Interface": { "Interface": {} } } }""" },
            showsSamples: true);
        foreach (var (width, height) in new[] { (1024, 768), (1280, 720), (1680, 720) })
            foreach (float longer in new[] { 1, 1.4f })
            {
                game.Do(() =>
                {
                    Screen.Resize(width, height);
                    Scenes.Load("Screen");
                });
                game.Frames(1);
                game.Do(() =>
                {
                    Objects.Copy(Assets.Template(template)!, Interface.Main!.Object);
                    foreach (var label in Objects.All<Label>())
                        if (longer > 1 && label.text.Any(char.IsLower)) label.text += new string('o', (int)(label.text.Length * (longer - 1)));
                });
                game.Frames(1);

                var faults = game.Do(() => LayoutFaults.Below(Interface.Main!.Object));
                Assert.True(faults.Count == 0, string.Join("; ", faults));
            }
    }
}
