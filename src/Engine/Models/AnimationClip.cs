using System.Numerics;

namespace Engine;

/// <summary>A movement of a model, with what happens at certain moments of it.</summary>
public sealed class AnimationClip(string name, float seconds)
{
    public string Name { get; } = name;

    /// <summary>Its length at normal speed.</summary>
    public float Seconds { get; } = seconds;

    public bool Loops { get; init; }

    /// <summary>How far its steps carry the animal forward. The clip itself stays in place.</summary>
    public float Metres { get; init; }

    /// <summary>In the order in which they come.</summary>
    public ClipEvent[] Events { get; init; } = [];

    public ClipCurve[] Curves { get; init; } = [];

    internal NodeTrack[] Tracks { get; init; } = [];
}

/// <summary>
/// At this time a public method of that name is called on the components beside the animator. The value is a whole number, a
/// number, a text, or the path of a data asset, as the method wants it.
/// </summary>
public sealed record ClipEvent(float Time, string Name, object? Value = null)
{
    /// <summary>The value for a method that wants a whole number.</summary>
    internal object Whole { get; } = Value is float number ? (int)number : 0;
}

/// <summary>A number that changes with the clip and sets the parameter of the same name.</summary>
public sealed class ClipCurve(string name, params (float Time, float Value)[] keys)
{
    public string Name { get; } = name;
    internal int Id { get; } = Animator.Hash(name);

    public float At(float time)
    {
        if (keys.Length == 0) return 0;

        int next = 0;
        while (next < keys.Length && keys[next].Time < time) next++;
        if (next == 0) return keys[0].Value;
        if (next == keys.Length) return keys[^1].Value;

        var (from, to) = (keys[next - 1], keys[next]);
        return float.Lerp(from.Value, to.Value, (time - from.Time) / (to.Time - from.Time));
    }
}

/// <summary>How a clip moves one node. What has no keys stays as the model has it.</summary>
sealed class NodeTrack
{
    public required int Node { get; init; }
    public float[] TurnTimes { get; set; } = [];
    public Quaternion[] Turns { get; set; } = [];
    public float[] MoveTimes { get; set; } = [];
    public Vector3[] Moves { get; set; } = [];
}
