/*
 * Holds two limits, reads them from content and interpolates between them.
 */
namespace Engine;

/// <summary>A range of values. In content it is one number or <c>[from, to]</c>.</summary>
public readonly record struct FromTo(float From, float To) : IFromContent<FromTo>
{
    public FromTo(float value) : this(value, value) { }

    /// <summary>
    /// The share is not limited: from 1 to 3, a share of 2 gives 5.
    /// </summary>
    public float At(float share) => float.Lerp(From, To, share);

    static string IFromContent<FromTo>.Wanted => "a number, or two as [from, to]";

    static bool IFromContent<FromTo>.TryRead(ContentNode node, out FromTo value)
    {
        bool isOne = node.Kind == ContentKind.Number;
        float[] numbers = isOne ? [(float)node.Number] : ValueReader.Numbers(node) ?? [];
        // With one number, the first and the last are the same element, so 5 becomes the range
        // from 5 to 5.
        value = numbers.Length is 1 or 2 ? new(numbers[0], numbers[^1]) : default;
        return numbers.Length is 1 or 2;
    }
}
