namespace Modeller.Land;

/// <summary>Throws the same numbers in the same order whenever it starts from the same seed.</summary>
public sealed class Dice(int seed)
{
    uint state = (uint)seed * 2654435761u + 97;

    /// <summary>0 up to, but not including, 1.</summary>
    public float Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (state >> 8) / 16777216f;
    }

    public float Between(float low, float high) => low + (high - low) * Next();

    /// <summary>Up to this much to either side of nothing.</summary>
    public float Around(float most) => Between(-most, most);
}
