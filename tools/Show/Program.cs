/*
 * Splits the arguments into options and template names, then either hands over to Checker or draws
 * one picture per name. For each name a Stage is built, a window is put around its game, the stage
 * is opened and frames are drawn before the picture is saved. Faults are printed above the file's
 * path and leave the exit code at 0; only check turns them into 1.
 */
using Engine;
using Engine.Desktop;
using PexloGames;

const string usage = """
    Draws templates of content/templates as pictures, with their samples, and tells what a look at them would find:
      show ui/Button              show ui/views/Menu+ui/pages/Story     (one over the other)
      show check                  all templates, in three shapes of window and with longer texts, without pictures
    Options: size=1024x768   in=Deutsch   out=folder   long (all texts 40 % longer)   on=backdrop (a surface behind it)
    """;

// A word is cut at the equals sign: size=1024x768 gives the key size and the value 1024x768, while
// long becomes both key and value. The same option given twice throws.
var options = args.Where(word => word.Contains('=') || word == "long").ToDictionary(word => word.Split('=')[0], word => word.Split('=')[^1]);
// Except works on sets, so a name given twice is drawn once.
string[] names = [.. args.Except(args.Where(word => options.ContainsKey(word.Split('=')[0])))];
if (names is [] or ["--help"])
{
    Console.WriteLine(usage);
    return names.Length == 0 ? 2 : 0;
}

string content = Folder("content");
if (names[0] == "check") return new Checker(content).Run() ? 0 : 1;

int[] size = [.. options.GetValueOrDefault("size", "1280x720").Split('x').Select(int.Parse)];
string folder = Directory.CreateDirectory(options.GetValueOrDefault("out", Path.Combine(Path.GetTempPath(), "show"))).FullName;
foreach (string name in names)
{
    var stage = new Stage(content, name.Split('+'), options.GetValueOrDefault("on", "backdrop"), options.GetValueOrDefault("in"), options.ContainsKey("long"));
    using var window = new GameWindow(stage.Game, "Show", size[0], size[1]) { PassesInput = false };
    stage.Open();
    window.RunFrame(draw: true);
    window.RunFrame(draw: true);

    // A slash would point into a subfolder, so ui/Button is saved as ui-Button.png.
    string file = Path.Combine(folder, name.Replace('/', '-') + ".png");
    window.SavePicture(file);
    foreach (string fault in stage.Errors().Concat(stage.Faults())) Console.WriteLine("  " + fault);
    Console.WriteLine(file);
}
return 0;

static string Folder(string name)
{
    // Climbs from the program's own folder, so the working directory does not matter.
    for (var here = new DirectoryInfo(AppContext.BaseDirectory); here is not null; here = here.Parent)
        if (File.Exists(Path.Combine(here.FullName, "Dinosaurs.slnx"))) return Path.Combine(here.FullName, name);
    throw new DirectoryNotFoundException("This does not run inside the repository");
}
