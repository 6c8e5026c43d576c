namespace PexloGames;

/// <summary>Calls the dinosaur that was ridden last.</summary>
[Unfinished("nobody comes")]
public sealed class RiderWhistle(Rider rider)
{
    public const float TAP_VIEW_RADIUS = 30, DIRECTIONAL_VIEW_RADIUS = 30;

    public void Whistle() => rider.joyPawn.animator.Play("Whistle");
}
