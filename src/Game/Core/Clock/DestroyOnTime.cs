namespace PexloGames;

/// <summary>Its object goes after some seconds of game time.</summary>
public sealed class DestroyOnTime : Component
{
    public float destroyTime;

    protected override void OnStarted() => After(Wait.Seconds(destroyTime), () => Objects.Destroy(Object));
}
