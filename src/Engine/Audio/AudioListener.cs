namespace Engine;

/// <summary>The player's ears. They sit on the camera.</summary>
public sealed class AudioListener : Component
{
    static readonly PerGame<bool> isPaused = new(() => false);

    /// <summary>Holds all sounds but those that ignore it.</summary>
    public static bool IsPaused { get => isPaused.Value; set => isPaused.Value = value; }
}
