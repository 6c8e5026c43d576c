namespace PexloGames;

/// <summary>Destroys its object after some seconds of game time.</summary>
public sealed class DestroyOnTime : Component
{
    public float destroyTime;

    protected override void OnStarted() => After(Wait.Seconds(destroyTime), () => Objects.Destroy(Object));
}
