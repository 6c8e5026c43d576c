namespace Engine;

/// <summary>A state of an animator, as it is at this moment.</summary>
public readonly struct StateInfo
{
    public string Name { get; init; }

    /// <summary>In seconds, at the present speed.</summary>
    public float Length { get; init; }

    /// <summary>1 is the end of the clip. In a state that loops it goes on growing.</summary>
    public float NormalisedTime { get; init; }

    /// <summary>Below 0 while the clip runs backwards.</summary>
    public float Speed { get; init; }

    public bool Loops { get; init; }

    /// <summary>The clip that counts most.</summary>
    public AnimationClip? Clip { get; init; }

    public bool Is(string state) => Name == state;
}
