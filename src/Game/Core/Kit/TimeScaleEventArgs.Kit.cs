/*
 * Keeps the time scale given at construction as a read-only value.
 */
namespace PexloGames;

public partial class TimeScaleEventArgs
{
    public float NewTimeScale { get; } = newTimeScale;
}
