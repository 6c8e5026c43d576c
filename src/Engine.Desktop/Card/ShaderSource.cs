using System.Reflection;

namespace Engine.Desktop;

/// <summary>Loads the source code of shaders from this project's Shaders folder. <c>#include air.glsl</c> inserts another file.</summary>
static class ShaderSource
{
    static readonly Shared<string, string> texts = new(Read);

    public static string Of(string file, string defines) => "#version 330\n" + defines + texts[file];

    static string Read(string file)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream(file) ?? throw new FileNotFoundException("There is no shader " + file);
        string text = new StreamReader(stream).ReadToEnd();
        return string.Join('\n', text.Split('\n').Select(line => line.TrimStart().StartsWith("#include ") ? texts[line.Trim()[9..]] : line));
    }
}
