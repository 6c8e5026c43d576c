/*
 * Tells whether this clip is playing while the fade-out runs.
 */
namespace PexloGames;

public partial class MusicController
{
    public bool IsFadingFromClip(AudioClip? clip) => IsClipPlaying(clip) && IsRunning(fadeOut);
}
