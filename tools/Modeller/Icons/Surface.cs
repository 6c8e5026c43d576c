using System.Globalization;
namespace Modeller.Icons;

/// <summary>
/// A panel, button or bar from a line of steps, from back to front:
/// "round 16 | shadow 12 3 Deep 40% | fill Raised 84% to Glass 90% | edge 1.25 Cream 42% to Cream 10%".
/// Some steps move what follows: "grow 4" outwards, "lift 4" up from the bottom, "sink 3" down from the top.
/// "own" is the colour that the widget gives. "round 99" is as round as it can be, and "size 60" tells how high it usually is.
/// </summary>
sealed class Surface
{
    const int asRoundAsCanBe = 99;

    readonly List<Step> steps = [];
    readonly float round;

    public readonly Vector2 Size;
    public readonly bool TakesColour;

    public bool IsRound => round == asRoundAsCanBe;

    /// <summary>The size of the corners, which are not stretched.</summary>
    public float Corner => IsRound ? Size.Y / 2 : round;

    public Surface(string text, Inks inks)
    {
        float size = 0;
        foreach (string part in text.Split('|', StringSplitOptions.TrimEntries))
        {
            var step = Step.Parse(part, inks);
            if (step.Word == "round") round = step[0];
            else if (step.Word == "size") size = step[0];
            else steps.Add(step);
        }
        float stretch = IsRound ? 2 : 24;
        Size = IsRound ? new(size + stretch, size) : new(2 * round + stretch, MathF.Max(2 * round + stretch, size));
        TakesColour = steps.Exists(step => step.From.Own > 0 || step.To.Own > 0);
    }

    /// <summary>The distance by which shadows and frames extend beyond the panel: left, top, right, bottom.</summary>
    public (int Left, int Top, int Right, int Bottom) Outside()
    {
        float side = 0, top = 0, bottom = 0, grown = 0;
        foreach (var step in steps)
        {
            if (step.Word == "grow") grown += step[0];
            float blur = step.Word == "shadow" ? step[0] : 0, drop = step.Word == "shadow" ? step[1] : 0;
            side = MathF.Max(side, grown + blur);
            top = MathF.Max(top, grown + blur - drop);
            bottom = MathF.Max(bottom, grown + blur + drop);
        }
        return ((int)MathF.Ceiling(side), (int)MathF.Ceiling(top), (int)MathF.Ceiling(side), (int)MathF.Ceiling(bottom));
    }

    /// <summary>The colour at a point of the panel: a fixed part and a part that is multiplied with the widget's colour.</summary>
    public Tinted At(Vector2 place, float pixelsPerUnit)
    {
        float Cover(float distance) => Math.Clamp(.5f - distance * pixelsPerUnit, 0, 1);
        Vector2 min = default, max = Size;
        float corner = Corner;
        var seen = new Tinted();
        foreach (var step in steps)
        {
            float distance = Distance(place, min, max, corner), down = Math.Clamp((place.Y - min.Y) / (max.Y - min.Y), 0, 1);
            switch (step.Word)
            {
                case "shadow":
                    float soft = 1 - Soft((Distance(place - new Vector2(0, step[1]), min, max, corner) + step[0] / 2) / (step[0] * 1.5f));
                    seen = seen.Under(step.From, soft * soft * (1 - Cover(distance)));
                    break;
                case "fill": seen = seen.Under(Tinted.Between(step.From, step.To, down), Cover(distance)); break;
                case "edge": seen = seen.Under(Tinted.Between(step.From, step.To, down), Cover(distance) * (1 - Cover(distance + step[0]))); break;
                case "gloss":
                    float height = MathF.Max(1.6f, (max.Y - min.Y) * .18f);
                    seen = seen.Under(step.From, Cover(Distance(place, min + new Vector2(3, 1.5f), new(max.X - 3, min.Y + 1.5f + height), height / 2)));
                    break;
                case "grow": (min, max, corner) = (min - new Vector2(step[0]), max + new Vector2(step[0]), corner + step[0]); break;
                case "lift": max.Y -= step[0]; break;
                case "sink": min.Y += step[0]; break;
            }
        }
        return seen;
    }

    static float Distance(Vector2 place, Vector2 min, Vector2 max, float round) =>
        Box.Rounded(place - (min + max) / 2, (max - min) / 2, MathF.Min(round, MathF.Min(max.X - min.X, max.Y - min.Y) / 2));

    static float Soft(float x)
    {
        x = Math.Clamp(x, 0, 1);
        return x * x * (3 - 2 * x);
    }

    sealed record Step(string Word, float[] Numbers, Tinted From, Tinted To)
    {
        static readonly string[] words = ["round", "size", "shadow", "fill", "edge", "gloss", "grow", "lift", "sink"];

        public float this[int i] => Numbers[i];

        public static Step Parse(string text, Inks inks)
        {
            var left = new Queue<string>(text.Split(' ', StringSplitOptions.RemoveEmptyEntries));
            string word = left.Dequeue();
            if (!words.Contains(word)) throw new FormatException($"no step is called \"{word}\": {string.Join(", ", words)}");

            var numbers = new List<float>();
            while (left.TryPeek(out string? next) && float.TryParse(next, CultureInfo.InvariantCulture, out float number))
            {
                numbers.Add(number);
                left.Dequeue();
            }
            if (left.Count == 0) return new(word, [.. numbers], default, default);

            var from = Tinted.Parse(left, inks);
            return new(word, [.. numbers], from, left.TryDequeue(out _) ? Tinted.Parse(left, inks) : from);
        }
    }
}
