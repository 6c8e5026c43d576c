using System.Text;

namespace Engine.Desktop;

/// <summary>Features of a shader. Each combination in use is compiled as a program of its own.</summary>
[Flags]
enum Ability
{
    None = 0, Skinned = 1, Textured = 2, Dithered = 4, Flooded = 8, Clipped = 16, Grey = 32, Glowing = 64, Outline = 128, Blended = 256,
    DepthOnly = 512, ReceivesShadows = 1024, CustomWind = 2048, Grass = 4096, Mirrored = 8192, Hued = 16384, Fading = 32768,

    /// <summary>The colour is calculated per vertex instead of per pixel, which is much cheaper.</summary>
    Plain = 65536,

    /// <summary>The game has set a shadow map for its land.</summary>
    HeightShadow = 131072,

    /// <summary>One stands so near that leaves and rough stone show.</summary>
    Grained = 262144,

    /// <summary>The shores of the land are ice.</summary>
    Frozen = 524288,

    /// <summary>Some of what is flat is text.</summary>
    Lettered = 1048576,

    /// <summary>What is flat shows only through the shape of a picture.</summary>
    Stencilled = 2097152,

    /// <summary>It is evening, and there are lamps around.</summary>
    Lamplit = 4194304,
}

/// <summary>All shader programs that were used so far.</summary>
sealed class ShaderStore : IDisposable
{
    readonly Dictionary<(string Vertex, string Fragment, Ability Abilities, int Quality, int Fog), ShaderProgram> programs = [];

    static readonly (string Keyword, int Kind)[] fogs =
    [
        ("HEIGHT_FOG_CONSTANT_LINEAR", 11), ("HEIGHT_FOG_CONSTANT_EXP", 12), ("HEIGHT_FOG_CONSTANT_EXP2", 13),
        ("HEIGHT_FOG_LINEAR_LINEAR", 21), ("HEIGHT_FOG_LINEAR_EXP", 22), ("HEIGHT_FOG_LINEAR_EXP2", 23),
    ];

    /// <summary>The type of height fog that the game uses. Call it once per picture.</summary>
    public static int HeightFog
    {
        get
        {
            foreach (var (keyword, kind) in fogs)
                if (ShaderGlobals.HasKeyword(keyword)) return kind;
            return 0;
        }
    }

    public bool Has(string vertex, string fragment, Ability abilities, int heightFog) =>
        programs.ContainsKey((vertex, fragment, abilities, Quality.Level, heightFog));

    /// <summary>
    /// Lamps cost much even while none is lit, so what they light has shaders of its own. Compiles the next one of those that the evening will
    /// need. Call it while nothing is seen.
    /// </summary>
    public void PrepareForEvening()
    {
        foreach (var (vertex, fragment, abilities, quality, fog) in programs.Keys)
            if (quality == Quality.Level && IsLitByLamps(vertex, abilities) && !Has(vertex, fragment, abilities | Ability.Lamplit, fog))
            {
                Get(vertex, fragment, abilities | Ability.Lamplit, fog);
                return;
            }
    }

    public static bool IsLitByLamps(string vertex, Ability abilities) =>
        Quality.Level > 0 && (abilities & (Ability.DepthOnly | Ability.Lamplit)) == 0 && vertex is "ground.vert" or "model.vert" or "plant.vert";

    public ShaderProgram Get(string vertex, string fragment, Ability abilities = 0, int heightFog = 0)
    {
        var key = (vertex, fragment, abilities, Quality.Level, heightFog);
        if (programs.TryGetValue(key, out var program)) return program;

        var defines = new StringBuilder($"#define QUALITY {Quality.Level}\n");
        if (heightFog > 0) defines.Append($"#define HEIGHT_FOG {heightFog / 10}\n#define HEIGHT_FOG_FALL {heightFog % 10}\n");
        foreach (var ability in Enum.GetValues<Ability>())
            if (ability != 0 && abilities.HasFlag(ability)) defines.Append($"#define {NameOf(ability)}\n");
        return programs[key] = new ShaderProgram(vertex, fragment, defines.ToString());
    }

    static string NameOf(Ability ability) => ability switch
    {
        Ability.Dithered => "DITHERING_ON",
        Ability.Flooded => "_FLOODFILL_ON",
        Ability.Clipped => "_SOFT_CLIP_ON",
        Ability.Grey => "EFFECT_GRAYSCALE",
        Ability.CustomWind => "_CUSTOM_WIND_ON",
        Ability.DepthOnly => "DEPTH_ONLY",
        Ability.ReceivesShadows => "RECEIVES_SHADOWS",
        Ability.HeightShadow => "HEIGHT_SHADOW",
        _ => ability.ToString().ToUpperInvariant(),
    };

    public void Dispose()
    {
        foreach (var program in programs.Values) program.Dispose();
    }
}
