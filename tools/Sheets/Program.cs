/*
 * Draws overview pictures of made content. The second argument picks the kind of sheet, the first
 * says where it goes, and each case reads the remaining words in its own way. The classes called
 * in the switch do the drawing: some hand back a picture to be saved here, others receive the
 * target and return nothing. The content paths are relative, so the working directory must be the
 * one that holds content.
 */
using Modeller;

const string usage = """
    Draws pictures of the finished models, to judge them by:
      Sheets OUT models NAMES           every model from four sides, its ages below each other
      Sheets OUT clips NAMES [CLIPS]    a strip of frames for every clip
      Sheets OUT land                   all things of the land, and views of its areas
      Sheets OUT row FILE/MESH/CLIP/SECONDS/YAW ...      chosen poses side by side
      Sheets OUT icons                  every picture of the interface with its name
      Sheets OUT sounds WORD            spectrograms, loudness and peaks of all sounds, or of those with a word in their names
    """;

if (args.Length < 2)
{
    Console.WriteLine(usage);
    // Asking for help by itself counts as success, while too few arguments end with 2.
    return args is ["--help"] ? 0 : 2;
}

string made = Path.GetFullPath("content/made"), to = args[0];
// The name may hold wildcards, and subfolders are searched too.
IEnumerable<string> Files(string name) => Directory.GetFiles(made, name + ".glb", SearchOption.AllDirectories).Order(StringComparer.Ordinal);

string[] names = [.. args.Skip(2)];
switch (args[1])
{
    case "models":
        Parallel.ForEach((names is [] ? ["*"] : names).SelectMany(Files),
            file => ModelSheet.Draw(file).SavePng(Path.Combine(to, Path.GetFileNameWithoutExtension(file) + ".png")));
        break;
    case "clips":
        foreach (string file in Files(names[0]))
            ClipSheet.Draw(file, names[1..]).SavePng(Path.Combine(to, Path.GetFileNameWithoutExtension(file) + " clips.png"));
        break;
    case "land":
        Modeller.Land.LandPictures.Draw(Path.GetFullPath("content/source/land"), to);
        break;
    case "row":
        // Here the target is the picture file itself, not a folder as for models and clips.
        PoseRow.Draw(made, names).SavePng(to);
        break;
    case "icons":
        Modeller.Icons.IconMaker.MakeSheets(Path.GetFullPath("content/source/icons"), made, to);
        break;
    case "sounds":
        Modeller.Sounds.SoundMaker.MakeSheets(Path.GetFullPath("content/source/sounds"), to, names.FirstOrDefault(""));
        break;
}
return 0;
