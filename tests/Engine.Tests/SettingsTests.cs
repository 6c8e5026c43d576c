/*
 * Checks that Settings.Read prefers options to settings.json and the file to its defaults, and
 * refuses bad input with a message that names the culprit; also that XmlRecord carries fields
 * through XML and back. The settings test keeps rewriting one file in a temporary folder, so its
 * order matters: wrong options are tried first, while the file is still good, and wrong files
 * after them.
 */
namespace PexloGames.Tests;

public class SettingsTests
{
    public enum Coat { Plain, Striped }

    public sealed class Look
    {
        public int hair = 3;
        public string? name;
        public bool hat;
        public float size = 1;
        public Coat coat;
    }

    [Fact]
    public void Options_go_before_the_file_and_the_file_before_what_is_usual()
    {
        using var saves = new TemporaryFolder();
        File.WriteAllText(Path.Combine(saves, "settings.json"), """{ "rooms": "farm:7000", "width": 800, /* small */ "height": 600 }""");

        Assert.Equal(new Settings { Saves = saves, Rooms = "farm:7000", Region = "east", Width = 800, Height = 600 }, Settings.Read(saves, "--region", "east"));
        // The file that --saves leads to says 800x600, so this holds just because --size beats it.
        Assert.True(Settings.Read("nowhere", "--saves", saves, "--size", "640x480") is { Width: 640, Height: 480 });
        Assert.Contains("'big'", Refusal("--size", "big"));
        Assert.Contains("'--speed'", Refusal("--speed", "9"));
        Assert.StartsWith("--rooms needs", Refusal("--rooms"));
        Assert.StartsWith("--content:", Refusal("--content", "nowhere"));
        string file = Path.Combine(saves, "settings.json");
        // A wrong side is reported together with the usual other one: a width of -5 becomes
        // "-5x720", a height of 10 "1280x10".
        foreach (var (wrong, what) in new[] { ("""{ "width": -5 }""", "-5x720"), ("""{ "width": 2000000000 }""", "2000000000"),
            ("""{ "height": 10 }""", "1280x10"), ("""{ "rooms": null }""", "rooms"), ("""{ "widht": 800 }""", "'widht'"), ("""{ "consoleWord": null }""", "consoleWord"),
            ("""{ "content": "ftp://x" }""", "'ftp://x'"), ("""{ "rooms": "farm:70000" }""", "'farm:70000'"), ("{", "") })
        {
            File.WriteAllText(file, wrong);
            string said = Refusal();
            Assert.StartsWith(file, said);
            Assert.Contains(what, said);
        }

        string Refusal(params string[] options) => Assert.Throws<ArgumentException>(() => Settings.Read(saves, options)).Message;
    }

    [Fact]
    public void Records_survive_as_xml_and_damaged_ones_are_refused()
    {
        string text = XmlRecord.Write(new Look { hair = 7, name = "Ann & Bo", hat = true, size = 1.5f, coat = Coat.Striped });
        Assert.True(XmlRecord.TryRead<Look>(text, out var look));
        Assert.Equal((7, "Ann & Bo", true, 1.5f, Coat.Striped), (look.hair, look.name, look.hat, look.size, look.coat));
        Assert.DoesNotContain("name", XmlRecord.Write(new Look()));

        // There is no field for wings, so it is skipped; hair has no element, so it keeps the 3 of
        // its initialiser.
        Assert.True(XmlRecord.TryRead<Look>("<Look><hat>true</hat><wings>2</wings></Look>", out look));
        Assert.Equal((3, true), (look.hair, look.hat));
        // A broken text, another root or a value that its field cannot take fails the whole
        // record.
        foreach (var damaged in new[] { "", "<Look>", "<Other />", "<Look><hair>many</hair></Look>", "<Look><coat>Spotted</coat></Look>" })
            Assert.False(XmlRecord.TryRead<Look>(damaged, out look));
    }
}
