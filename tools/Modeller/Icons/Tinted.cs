using System.Globalization;
namespace Modeller.Icons;

/// <summary>A colour that holds a share of a colour not yet known: "own light 20%" is mostly the widget's own colour and a little light.</summary>
readonly record struct Tinted(Vector3 Fixed, float Own, float Alpha)
{
    /// <summary>Reads "Cream 42%", "own dark 34%" or "#RRGGBB" up to the word "to".</summary>
    public static Tinted Parse(Queue<string> words, Inks inks)
    {
        string name = words.Dequeue();
        var colour = name == "own" ? new Tinted(default, 1, 1) : new Tinted(inks[name.TrimStart('#')], 0, 1);
        while (words.TryPeek(out string? word) && word != "to")
        {
            words.Dequeue();
            colour = word switch
            {
                "light" => colour.Changed(Shade.Lighter, Share(words.Dequeue())),
                "dark" => colour.Changed(Shade.Darker, Share(words.Dequeue())),
                _ => colour with { Alpha = Share(word) },
            };
        }
        return colour;
    }

    static float Share(string text) => float.Parse(text.TrimEnd('%'), CultureInfo.InvariantCulture) / 100;

    /// <summary>Both changes are linear, so their effect on black and white is enough to know their effect on the unknown part.</summary>
    Tinted Changed(Func<Vector3, float, Vector3> change, float amount)
    {
        float kept = change(Vector3.One, amount).X - change(Vector3.Zero, amount).X;
        return this with { Fixed = change(Fixed, amount), Own = Own * kept };
    }

    public static Tinted Between(Tinted a, Tinted b, float t) =>
        new(Vector3.Lerp(a.Fixed, b.Fixed, t), float.Lerp(a.Own, b.Own, t), float.Lerp(a.Alpha, b.Alpha, t));

    /// <summary>Draws a colour over this one. Colours are premultiplied here.</summary>
    public Tinted Under(Tinted top, float cover)
    {
        float alpha = top.Alpha * cover;
        return new(Fixed * (1 - alpha) + top.Fixed * alpha, Own * (1 - alpha) + top.Own * alpha, Alpha * (1 - alpha) + alpha);
    }
}
