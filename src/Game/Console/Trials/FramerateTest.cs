namespace PexloGames;

/// <summary>Limits the frame rate, and sets the limit again when F is pressed.</summary>
public sealed class FramerateTest : Component
{
    public int target = 60;

    protected override void OnCreated() => Pictures.MostPerSecond = target;

    protected override void Tick()
    {
        if (Input.WentDown(Key.F)) Pictures.MostPerSecond = target;
    }
}
