using System.Numerics;

namespace Engine;

/// <summary>An animation of a model, with the events and curves that belong to it.</summary>
public sealed class AnimationClip(string name, float seconds)
{
    public string Name { get; } = name;

    /// <summary>The length at normal speed.</summary>
    public float Seconds { get; } = seconds;

    public bool Loops { get; init; }

    /// <summary>The distance that the steps of the clip cover. The clip itself stays in place.</summary>
    public float Metres { get; init; }

    /// <summary>Ordered by time.</summary>
    public ClipEvent[] Events { get; init; } = [];

    public ClipCurve[] Curves { get; init; } = [];

    internal NodeTrack[] Tracks { get; init; } = [];
}

/// <summary>
/// Calls a public method of this name on the components beside the animator. The value is an integer, a number, a text, or the path of a
/// data asset, depending on the method's parameter.
/// </summary>
public sealed record ClipEvent(float Time, string Name, object? Value = null)
{
    /// <summary>The value for a method with an integer parameter.</summary>
    internal object Whole { get; } = Value is float number ? (int)number : 0;
}

/// <summary>A curve that sets the animator's parameter of the same name while the clip plays.</summary>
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

/// <summary>The keys of a clip for one node. A node without keys keeps the values of the model.</summary>
sealed class NodeTrack
{
    public required int Node { get; init; }
    public float[] TurnTimes { get; set; } = [];
    public Quaternion[] Turns { get; set; } = [];
    public float[] MoveTimes { get; set; } = [];
    public Vector3[] Moves { get; set; } = [];
}
