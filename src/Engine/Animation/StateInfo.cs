namespace Engine;

/// <summary>The state of an animator at this moment.</summary>
public readonly struct StateInfo
{
    public string Name { get; init; }

    /// <summary>In seconds, at the current speed.</summary>
    public float Length { get; init; }

    /// <summary>1 is the end of the clip. It continues to grow if the state loops.</summary>
    public float NormalisedTime { get; init; }

    /// <summary>Negative while the clip runs backwards.</summary>
    public float Speed { get; init; }

    public bool Loops { get; init; }

    /// <summary>The clip with the greatest weight.</summary>
    public AnimationClip? Clip { get; init; }

    public bool Is(string state) => Name == state;
}
