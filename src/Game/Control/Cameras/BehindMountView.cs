namespace PexloGames;

/// <summary>Moves the view back behind the mount while the player rides and has not turned the view for a while.</summary>
sealed class BehindMountView
{
    float seconds;

    /// <param name="isFree">The player rides on and leaves the view alone.</param>
    /// <param name="duration">In seconds, counted so that the way begins slowly.</param>
    public void Follow(CameraAxis axis, bool isFree, float duration)
    {
        if (!isFree || axis.value == 0)
        {
            seconds = 0;
            return;
        }
        axis.value = seconds < duration ? Numbers.Lerp(axis.value, 0, seconds / duration) : 0;
        seconds += Time.Delta;
    }
}
