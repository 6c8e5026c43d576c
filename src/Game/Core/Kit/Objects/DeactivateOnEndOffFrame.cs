namespace PexloGames;

/// <summary>Switches its object off after the first frame, in which its components are set up.</summary>
public sealed class DeactivateOnEndOffFrame : Component
{
    protected override void OnStarted() => After(Wait.EndOfFrame, () => Object.ActiveSelf = false);
}
