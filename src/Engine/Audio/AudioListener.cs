using System.Numerics;

namespace Engine;

/// <summary>The position from which the player hears. It belongs to the camera.</summary>
public sealed class AudioListener : Component
{
    static readonly PerGame<bool> isPaused = new(() => false);

    /// <summary>Pauses all sounds, except those that ignore it.</summary>
    public static bool IsPaused { get => isPaused.Value; set => isPaused.Value = value; }

    /// <summary>The output for sounds. Null if the machine has none.</summary>
    public static ISpeakers? Speakers { get => AudioSteps.Speakers; set => AudioSteps.Speakers = value; }

    /// <summary>The share of a sound's volume that is heard, from 0 to 1, and its direction. Without a listener it is the full volume.</summary>
    internal static (float Nearness, float Side) Hear(Vector3 from, float minDistance, float maxDistance)
    {
        if (Objects.First<AudioListener>() is not { } ears) return (1, 0);

        var way = from - ears.Object.Position;
        float distance = way.Length(), left = 1 - Numbers.Share(minDistance, maxDistance, distance);
        float side = distance < 0.01f ? 0 : Vector3.Dot(way / distance, ears.Object.Right) * Numbers.Share(0, minDistance, distance);
        return (left * left, side);
    }
}
