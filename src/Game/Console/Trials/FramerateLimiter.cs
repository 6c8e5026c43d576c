namespace PexloGames;

/// <summary>Limits how many pictures there are in a second, as long as it is told to.</summary>
public sealed class FramerateLimiter : Component
{
    public bool limitFramerate;
    public int desiredFramerate = 60;

    int defaultFramerate;

    protected override void OnStarted() => defaultFramerate = Pictures.MostPerSecond;
    protected override void Tick() => Pictures.MostPerSecond = limitFramerate ? desiredFramerate : defaultFramerate;
}
