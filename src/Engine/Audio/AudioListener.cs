using System.Numerics;

namespace Engine;

/// <summary>The player's ears. They sit on the camera.</summary>
public sealed class AudioListener : Component
{
    static readonly PerGame<bool> isPaused = new(() => false);

    /// <summary>Holds all sounds but those that ignore it.</summary>
    public static bool IsPaused { get => isPaused.Value; set => isPaused.Value = value; }

    /// <summary>What brings the sound out of the machine, if anything.</summary>
    public static ISpeakers? Speakers { get => AudioSteps.Speakers; set => AudioSteps.Speakers = value; }

    /// <summary>How much of a sound arrives from there, 0 to 1, and from which side. Without ears all of it does.</summary>
    internal static (float Nearness, float Side) Hear(Vector3 from, float minDistance, float maxDistance)
    {
        if (Objects.First<AudioListener>() is not { } ears) return (1, 0);

        var way = from - ears.Object.Position;
        float distance = way.Length(), left = 1 - Numbers.Share(minDistance, maxDistance, distance);
        float side = distance < 0.01f ? 0 : Vector3.Dot(way / distance, ears.Object.Right) * Numbers.Share(0, minDistance, distance);
        return (left * left, side);
    }
}
