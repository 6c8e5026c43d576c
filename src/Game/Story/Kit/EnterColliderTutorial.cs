namespace PexloGames;

/// <summary>Waits until the player reaches a place.</summary>
public sealed class EnterColliderTutorial : EventStep
{
    protected override void OnTriggerEnter(Collider other)
    {
        if (other.Object.GetBelow<Rider>() is { isOtherPvPRider: false }) Finish();
    }
}
