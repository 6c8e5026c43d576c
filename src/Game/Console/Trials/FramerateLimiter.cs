namespace PexloGames;

/// <summary>Limits the frame rate while it is enabled.</summary>
public sealed class FramerateLimiter : Component
{
    public bool limitFramerate;
    public int desiredFramerate = 60;

    int defaultFramerate;

    protected override void OnStarted() => defaultFramerate = Pictures.MostPerSecond;
    protected override void Tick() => Pictures.MostPerSecond = limitFramerate ? desiredFramerate : defaultFramerate;
}
