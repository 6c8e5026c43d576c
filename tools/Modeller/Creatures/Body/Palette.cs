namespace Modeller.Creatures;

/// <summary>A colour of a material. The game may give some materials another colour: shirts, skin, hair.</summary>
readonly record struct Paint(Vector3 Colour, string Material = Palette.Fixed)
{
    public Paint Toward(Vector3 colour, float share) => this with { Colour = Vector3.Lerp(Colour, colour, share) };
    public static Paint operator *(Paint paint, float light) => paint with { Colour = paint.Colour * light };
}

/// <summary>The named colours of one creature.</summary>
sealed class Palette(string owner)
{
    /// <summary>The material of everything that keeps its colours.</summary>
    public const string Fixed = "fixed";

    readonly Dictionary<string, Paint> paints = [];
    readonly Dictionary<string, Vector3> tints = [];

    public Paint this[string name] => name.StartsWith('#') ? new(Colours.Parse(name))
        : paints.TryGetValue(name, out var paint) ? paint : throw new InvalidDataException($"{owner} has no colour {name}");

    public bool Has(string name) => paints.ContainsKey(name);

    /// <summary>Reads "name=#RRGGBB", and "name=other*0.6" or "name=other*#RRGGBB": a darker or a tinged shade of another colour.</summary>
    public void Read(Line line)
    {
        foreach (var (name, value) in line.Options)
        {
            string[] parts = value.Split('*');
            var paint = this[parts[0]];
            var shade = parts is [_, var factor] ? factor.StartsWith('#') ? Colours.Parse(factor) : new(Line.Number(factor)) : Vector3.One;
            paints[name] = paint with { Colour = paint.Colour * shade };
        }
    }

    /// <summary>Above 1 toward a pale colour, below 1 toward black.</summary>
    public void Lighten(IEnumerable<string> names, float light)
    {
        foreach (string name in names.Where(paints.ContainsKey))
            paints[name] = light > 1 ? paints[name].Toward(new(1, .95f, .82f), light - 1) : paints[name] * light;
    }

    /// <summary>Makes colours materials of their own: the corners then hold only light and dark, the material the colour.</summary>
    public void MakeMaterials(IEnumerable<string> names)
    {
        foreach (string name in names)
        {
            tints[name] = paints[name].Colour;
            paints[name] = new(Vector3.One, name);
        }
    }

    /// <summary>The game can give some of it another colour.</summary>
    public bool HasMaterials => tints.Count > 0;

    public int NumberOf(string material) => tints.Keys.ToList().IndexOf(material);

    public Vector3 TintOf(string material) => tints.GetValueOrDefault(material, Vector3.One);
}
