using System.Text.Json;

namespace Engine;

/// <summary>
/// Settings that differ between machines and windows. They are read from settings.json in the folder of the saves, and from command line
/// options.
/// </summary>
public sealed record Settings
{
    /// <summary>The folder for saves.</summary>
    public string Saves { get; init; } = "";

    /// <summary>The address of the room service: host and port. Without one, it is looked for on this machine.</summary>
    public string Rooms { get; init; } = "";

    /// <summary>Players meet only others of the same region.</summary>
    public string Region { get; init; } = "";

    /// <summary>The code of the language, such as "de", in which the game speaks until the player chooses one. English if there is none of it.</summary>
    public string Language { get; init; } = "";

    /// <summary>The URL of the bundles on a content server. Without one, all content comes with the game.</summary>
    public string Content { get; init; } = "";

    /// <summary>The word with which commands in the console have to start. If it is empty, there is no console.</summary>
    public string ConsoleWord { get; init; } = "vmq";

    /// <summary>True for test builds, which have more buttons and commands.</summary>
    public bool IsDevelopment { get; init; }

    /// <summary>The size of the window. Without one it is as it was the last time, or fits the screen.</summary>
    public int? Width { get; init; }
    public int? Height { get; init; }

    const int mostPixels = 16384;

    public const string Usage = """
        Options (they override settings.json in the saves folder):
          --saves FOLDER      where progress is saved; with another folder, a second player can play on this machine
          --rooms HOST:PORT   the server where players meet (./serve prints its address)
          --region NAME       meet only players who give the same name
          --content URL       the server for areas and music that didn't come with the game
          --size 1280x720     window size
        """;

    /// <summary>Throws an exception with a message for the player if an option or the file is invalid.</summary>
    public static Settings Read(string usualSaves, params ReadOnlySpan<string> options)
    {
        string saves = usualSaves;
        var given = new Dictionary<string, string>();
        for (int i = 0; i < options.Length; i += 2)
        {
            if (options[i] is not ("--saves" or "--rooms" or "--region" or "--content" or "--size")) throw Mistake($"There is no option '{options[i]}'.");
            if (i + 1 == options.Length) throw Mistake($"{options[i]} needs a value.");
            if (options[i] == "--saves") saves = Path.GetFullPath(options[i + 1]);
            else given[options[i]] = options[i + 1];
        }

        string file = Path.Combine(saves, "settings.json");
        var settings = FromFile(file) with { Saves = saves };
        if (given.TryGetValue("--rooms", out var rooms)) settings = settings with { Rooms = rooms };
        string[] address = settings.Rooms.Split(':');
        if (address.Length > 2 || address.Length == 2 && !(ushort.TryParse(address[1], out ushort port) && port > 0))
            throw Mistake($"{Place("--rooms")}: '{settings.Rooms}' is not an address such as 192.168.1.5:5055.");
        if (given.TryGetValue("--region", out var region)) settings = settings with { Region = region };
        if (given.TryGetValue("--content", out var content)) settings = settings with { Content = content };
        if (settings.Content != "" && !(Uri.TryCreate(settings.Content, UriKind.Absolute, out var server) && server.Scheme is "http" or "https"))
            throw Mistake($"{Place("--content")}: the address has to begin with http:// or https://, unlike '{settings.Content}'.");
        if (given.TryGetValue("--size", out var size))
        {
            string[] sides = size.Split('x');
            if (sides.Length != 2 || !int.TryParse(sides[0], out int width) || !int.TryParse(sides[1], out int height))
                throw Mistake($"--size: '{size}' is not a size such as 1280x720.");
            settings = settings with { Width = width, Height = height };
        }
        if (settings is not { Width: null or (>= 320 and <= mostPixels), Height: null or (>= 240 and <= mostPixels) })
            throw Mistake($"{Place("--size")}: a window can't be {settings.Width ?? 1280}x{settings.Height ?? 720} pixels large.");
        return settings;

        string Place(string option) => given.ContainsKey(option) ? option : file;
    }

    static ArgumentException Mistake(string what) => new($"{what}\n\n{Usage}");

    static Settings FromFile(string file)
    {
        const string remedy = "\n\nCorrect it, or delete the file to start with the usual settings.";
        if (!File.Exists(file)) return new();
        try
        {
            var options = new JsonSerializerOptions(JsonSerializerDefaults.Web)
            {
                ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true,
                RespectNullableAnnotations = true
            };
            string text = File.ReadAllText(file);
            var settings = JsonSerializer.Deserialize<Settings>(text, options) ?? new();
            using var written = JsonDocument.Parse(text, new() { CommentHandling = options.ReadCommentHandling, AllowTrailingCommas = true });
            string[] known = [.. typeof(Settings).GetProperties().Select(static one => JsonNamingPolicy.CamelCase.ConvertName(one.Name)).Except(["saves"])]; // nothing in that folder can say where it is
            if (written.RootElement.ValueKind == JsonValueKind.Object)
                foreach (var one in written.RootElement.EnumerateObject())
                    if (!known.Contains(one.Name, StringComparer.OrdinalIgnoreCase))
                        throw new ArgumentException($"{file}: there is no setting '{one.Name}'. There are: {string.Join(", ", known)}.{remedy}");
            return settings;
        }
        catch (JsonException e)
        {
            throw new ArgumentException($"{file}, line {e.LineNumber + 1}: {e.Message.Split(" Path: ")[0]}{remedy}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new ArgumentException($"{file} can't be read: {e.Message}");
        }
    }
}
