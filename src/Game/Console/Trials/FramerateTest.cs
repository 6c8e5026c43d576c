namespace PexloGames;

/// <summary>Limits how many pictures there are in a second, again whenever F is pressed.</summary>
public sealed class FramerateTest : Component
{
    public int target = 60;

    protected override void OnCreated() => Pictures.MostPerSecond = target;

    protected override void Tick()
    {
        if (Input.WentDown(Key.F)) Pictures.MostPerSecond = target;
    }
}
