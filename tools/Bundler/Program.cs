/*
 * Checks the arguments, has Bundler write the bundles and prints the size of each; wrong arguments
 * end with code 2, so that a calling script notices.
 */
using PexloGames;

const string usage = """
    Packs areas and music for a content server, which serves the folder as it is:
      dotnet run --project tools/Bundler -c Release -- content FOLDER
    A game that is started with --content http://HOST/AssetBundles/ fetches them from there.
    """;

if (args is not [var content, var server] || !Directory.Exists(content))
{
    Console.WriteLine(usage);
    return args is ["--help"] ? 0 : 2;
}
foreach (var (name, record) in Bundler.Write(content, server).Bundles) Console.WriteLine($"{record.Size,12:N0}  {name}");
return 0;
