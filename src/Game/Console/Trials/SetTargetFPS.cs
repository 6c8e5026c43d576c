/*
 * Sets the frame limit once, on creation, from targetFPS.
 */
namespace PexloGames;

/// <summary>Limits the frame rate.</summary>
public sealed class SetTargetFPS : Component
{
    public int targetFPS = 60;

    protected override void OnCreated() => Pictures.MostPerSecond = targetFPS;
}
