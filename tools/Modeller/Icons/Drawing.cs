using System.Globalization;
namespace Modeller.Icons;

/// <summary>A picture as layers of coloured shapes, from back to front.</summary>
sealed class Drawing(Vector2 size)
{
    public static readonly Vector2 Middle = new(32, 32);

    public readonly Vector2 Size = size;
    public readonly List<Layer> Layers = [];

    /// <summary>
    /// Adds a layer: "COLOUR SHAPES", "COLOUR in SHAPES" to clip it to the layer below, or "put NAME X Y SCALE DEGREES" to insert another
    /// picture.
    /// </summary>
    public void Add(string line, Func<string, Vector3> colour, Func<string, Drawing> other)
    {
        string[] words = line.Split(' ', 3, StringSplitOptions.RemoveEmptyEntries);
        if (words[0] == "put")
        {
            float[] n = [.. words[2].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(word => float.Parse(word, CultureInfo.InvariantCulture))];
            Layers.AddRange(other(words[1]).Layers.Select(layer => layer.MovedTo(new(n[0], n[1]), n.Length > 2 ? n[2] : 1, n.Length > 3 ? n[3] : 0)));
            return;
        }
        bool inside = words[1] == "in";
        string shapes = line[(line.IndexOf(inside ? " in " : " ", StringComparison.Ordinal) + (inside ? 4 : 1))..];
        Layers.Add(new Layer(colour(words[0]), inside, [.. shapes.Split(';', StringSplitOptions.TrimEntries).Select(Part.Parse)]));
    }

    public Drawing Recoloured(Func<Vector3, Vector3> change)
    {
        var copy = new Drawing(Size);
        copy.Layers.AddRange(Layers.Select(layer => layer with { Colour = change(layer.Colour) }));
        return copy;
    }
}

/// <summary>Shapes of one colour that are joined smoothly. An "inside" layer is visible only on the last other layer.</summary>
sealed record Layer(Vector3 Colour, bool Inside, Part[] Parts)
{
    public float Top { get; } = Parts.Where(part => part.Way == Way.Add).Min(part => part.Shape.Min.Y);
    public float Bottom { get; } = Parts.Where(part => part.Way == Way.Add).Max(part => part.Shape.Max.Y);

    public float Distance(Vector2 point)
    {
        float distance = float.MaxValue;
        foreach (var part in Parts) distance = part.Join(distance, point);
        return distance;
    }

    public Layer MovedTo(Vector2 place, float scale, float degrees) =>
        new(Colour, Inside, [.. Parts.Select(part => part with { Shape = new Moved(part.Shape, place, scale, degrees) })]);
}

enum Way { Add, Cut, Keep }

/// <summary>A shape and its effect on those before it: "cut circle …" removes its area, "keep box …" keeps only the common area.</summary>
sealed record Part(Way Way, Shape Shape)
{
    const float far = 8;

    public static Part Parse(string text) =>
        text.StartsWith("cut ", StringComparison.Ordinal) ? new(Way.Cut, Shape.Parse(text[4..]))
        : text.StartsWith("keep ", StringComparison.Ordinal) ? new(Way.Keep, Shape.Parse(text[5..]))
        : new(Way.Add, Shape.Parse(text));

    public float Join(float before, Vector2 point)
    {
        float toBox = Vector2.Max(Vector2.Max(Shape.Min - point, point - Shape.Max), Vector2.Zero).Length();
        float distance = toBox > far ? toBox : Shape.Distance(point);
        return Way switch
        {
            Way.Add => MathF.Min(before, distance),
            Way.Cut => MathF.Max(before, -distance),
            _ => MathF.Max(before, distance),
        };
    }
}
