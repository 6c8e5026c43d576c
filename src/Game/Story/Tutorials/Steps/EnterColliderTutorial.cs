namespace PexloGames;

/// <summary>Step of a lesson: the player comes to a place.</summary>
public sealed class EnterColliderTutorial : EventStep
{
    protected override void OnTriggerEnter(Collider other)
    {
        if (other.Object.GetBelow<Rider>() is { isOtherPvPRider: false }) Finish();
    }
}
