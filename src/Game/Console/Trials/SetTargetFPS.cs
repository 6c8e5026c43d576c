namespace PexloGames;

/// <summary>Limits how many pictures there are in a second.</summary>
public sealed class SetTargetFPS : Component
{
    public int targetFPS = 60;

    protected override void OnCreated() => Pictures.MostPerSecond = targetFPS;
}
