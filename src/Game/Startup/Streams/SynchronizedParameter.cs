namespace PexloGames;

/// <summary>An animator parameter that is sent to other players.</summary>
[ContentRecord]
public sealed class SynchronizedParameter
{
    public string paramName = "";
    public ParameterKind type;

    /// <summary>The number of bits for a number.</summary>
    public int bitAccuracy = 8;

    /// <summary>The smallest and the largest value of a fractional number.</summary>
    public Vector2 expectedRange = Vector2.UnitY;

    /// <summary>The smallest value of a whole number.</summary>
    public int minValue;

    /// <summary>True for parameters of attacks. A copy ends an attack by itself; in matches, where copies fight, it also begins it.</summary>
    public bool isOfBlow;

    /// <summary>The number of bits in a message. Triggers are not sent.</summary>
    public int BitLength => type switch
    {
        ParameterKind.Float or ParameterKind.Int => bitAccuracy,
        ParameterKind.Bool => 1,
        _ => 0,
    };
}
