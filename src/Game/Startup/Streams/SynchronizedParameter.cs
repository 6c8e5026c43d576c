namespace PexloGames;

/// <summary>A parameter of an animator that others see too.</summary>
[ContentRecord]
public sealed class SynchronizedParameter
{
    public string paramName = "";
    public ParameterKind type;

    /// <summary>How many bits a number gets.</summary>
    public int bitAccuracy = 8;

    /// <summary>The least and the largest value of a fraction.</summary>
    public Vector2 expectedRange = Vector2.UnitY;

    /// <summary>The least value of a whole number.</summary>
    public int minValue;

    /// <summary>Part of a blow. Copies end it by themselves, and in matches, where they fight, they also begin it.</summary>
    public bool isOfBlow;

    /// <summary>How many bits it takes. Triggers are not sent.</summary>
    public int BitLength => type switch
    {
        ParameterKind.Float or ParameterKind.Int => bitAccuracy,
        ParameterKind.Bool => 1,
        _ => 0,
    };
}
