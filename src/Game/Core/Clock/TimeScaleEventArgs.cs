namespace PexloGames;

public sealed class TimeScaleEventArgs(float newTimeScale) : EventArgs
{
    public float NewTimeScale { get; } = newTimeScale;
}
