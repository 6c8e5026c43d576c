namespace PexloGames;

/// <summary>For keys that have a button only while somebody is near whom the dinosaur could fight. Whoever has just won knows that nobody is.</summary>
public sealed class NoEnemyAnswer : KeyAnswer
{
    protected override bool IsWithoutButtons =>
        ActionUI.instance is { Showing: false } && Game.LocalRider is { MountedDino.battleEntity: { StillStrikes: false }, isInTransition: false, joyPawn.isFlying: false };

    /// <summary>A lesson tells him itself what to do.</summary>
    protected override bool CanPlay => base.CanPlay && TutorialManager.Instance is not { tutorialIsRunning: true };
}
