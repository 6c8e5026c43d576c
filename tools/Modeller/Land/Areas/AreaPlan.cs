using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Modeller.Land.Areas;

/// <summary>
/// An area as its author describes it: the lie of the land, its ways, what grows and what stands where.
/// The middle of the area is [0, 0]; x goes east, z north; water stands at height 0.
/// </summary>
public sealed class AreaPlan
{
    /// <summary>Height of the plain, and of the hills on it by how wide they are.</summary>
    public float Plain { get; init; } = 6;
    public Swell[] Hills { get; init; } = [];
    public Mountains Mountains { get; init; } = new();

    /// <summary>About how high the mountains around the area are, which nobody reaches, and from where snow lies on them.</summary>
    public float Horizon { get; init; } = 210;
    public float SnowLine { get; init; } = 78;

    /// <summary>Steep steps of tableland, each lifting the ground further.</summary>
    public float[] Terraces { get; init; } = [];
    public Lake[] Lakes { get; init; } = [];
    public Stream[] Rivers { get; init; } = [];

    /// <summary>Shallow water that runs down the land as it is, from its spring to a lake or river. Ways cross it at fords.</summary>
    public Stream[] Brooks { get; init; } = [];

    /// <summary>Broad passages through hills and mountains, and how far their sides reach.</summary>
    public float ValleySides { get; init; } = 75;
    public Stream[] Valleys { get; init; } = [];
    public Flat[] Flats { get; init; } = [];
    public Stream[] Paths { get; init; } = [];
    public Dictionary<string, string> Colours { get; init; } = [];

    /// <summary>What is painted over the meadow, before woods, shores, cliffs and ways are.</summary>
    public Coat[] Coats { get; init; } = [];
    public bool Frozen { get; init; }
    /// <summary>Plants are multiplied by something between these two, cool and sunny.</summary>
    public string[] Tints { get; init; } = ["#D6FAE0", "#FFFFFF"];
    public Growth[] Trees { get; init; } = [];
    public Sowing[] Details { get; init; } = [];
    public FenceLine[] Fences { get; init; } = [];
    public Dictionary<string, Dictionary<string, JsonNode>> Places { get; init; } = [];
    public Treasure[] Treasures { get; init; } = [];
    public SmallAnimals? Wildlife { get; init; }

    /// <summary>High grass that hides who creeps through it.</summary>
    public Flat[] HighGrass { get; init; } = [];
    public string HighGrassThing { get; init; } = "";

    /// <summary>Where players play with or against each other.</summary>
    public PlayingField[] PlayingFields { get; init; } = [];
    public PictureLight Light { get; init; } = new();
    public Dictionary<string, float[]> Views { get; init; } = [];

    static readonly JsonSerializerOptions reading = new()
    {
        PropertyNameCaseInsensitive = true, ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow, Converters = { new PointReader() },
    };

    public static AreaPlan Read(string file) => JsonSerializer.Deserialize<AreaPlan>(File.ReadAllText(file), reading)!;

    /// <summary>Points are written [x, z].</summary>
    sealed class PointReader : JsonConverter<Vector2>
    {
        public override Vector2 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            float[] numbers = JsonSerializer.Deserialize<float[]>(ref reader)!;
            return new(numbers[0], numbers[1]);
        }

        public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}

public sealed record Swell(float Height, float Width, int Seed);

/// <summary>They wall the area in. They begin at one distance from the middle and are full at the other.</summary>
public sealed record Mountains(float From = 330, float To = 500, float Height = 150, float Width = 200, int Seed = 21);

public sealed record Lake(Vector2 At, Vector2 Size, float Depth = 5, float Wobble = 0.22f, int Seed = 31);

/// <summary>Something long: a river, a way or a valley. The width is that of its level middle.</summary>
public sealed record Stream(Vector2[] Points, float Width = 5, float? Height = null, string? Name = null);

/// <summary>Level ground; without a height it takes that of the land around.</summary>
public sealed record Flat(Vector2 At, float Radius, float? Height = null, bool Bare = false);

public sealed record FenceLine(Vector2[] Points, string Kind = "Fence", float Height = 1.55f);

/// <summary>
/// Something that grows all over. Every is the distance between two, share how many of these places are taken: in woods, in the
/// open, on steep ground, on the shore or beside ways. Patches makes it grow in groups of that width. With groves it grows only there.
/// </summary>
public sealed record Growth(
    string[] Things, float Every = 10, float Woods = 0, float Open = 0, float Steep = 0, float Shore = 0, float Ways = 0, float Patches = 0, float From = 0.8f,
        float To = 1.3f, float Sink = 0.1f, float Clear = 0, float HighestAt = 95, Flat[]? Groves = null);

/// <summary>Noise of about that width, 0 to 1 and mostly near a half: patches begin where it is at one value, and are full at the other.</summary>
public sealed record Patches(float Width, float From, float To)
{
    public Engine.Curve Curve => Engine.Curve.EaseInOut(From, 0, To, 1);
}

/// <summary>A layer of the ground: in patches, above some height, or both.</summary>
public sealed record Coat(string Layer, Patches? Patches = null, float? Above = null);

/// <summary>Grass or a flower: the most that stand on a cell, what share of that on each layer of the ground, and between which sizes.</summary>
public sealed record Sowing(string Thing, float Most, Dictionary<string, float> On, Patches? Patches = null, float From = 0.8f, float To = 1.3f);

/// <summary>A group of things to gather, strewn around a place.</summary>
public sealed record Treasure(string Thing, Vector2 At, int Count = 5, float Radius = 12, float Potency = 10)
{
    /// <summary>The game's word for what it gives.</summary>
    public string Kind => Thing switch { "Iron" => "METAL", "PremiumEmber" => "PREMIUM", _ => Thing.ToUpperInvariant() };
}

/// <summary>Groups along the ways, one every so far, of these kinds in turn. Their templates lie in animals.</summary>
public sealed record SmallAnimals(string[] Animals, float Every = 45);

/// <summary>
/// A round field for one kind of game, with posts of that kind around it and food strewn over it. Cleared, nothing high grows there.
/// </summary>
public sealed record PlayingField(string RoomType, Vector2 At, float Radius, string Post, int Food = 0, bool Cleared = false);

/// <summary>How pictures of the area are lit.</summary>
public sealed record PictureLight(float[]? ToSun = null, float[]? Sun = null, float[]? Sky = null, float[]? Ground = null, string Fog = "#9CC6EC",
    string Zenith = "#3577C6", float FogPerUnit = 0.00135f);
