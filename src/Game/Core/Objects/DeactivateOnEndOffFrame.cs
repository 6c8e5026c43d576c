namespace PexloGames;

/// <summary>Lets its object live for one frame, so that everything on it is set up, and then switches it off.</summary>
public sealed class DeactivateOnEndOffFrame : Component
{
    protected override void OnStarted() => After(Wait.EndOfFrame, () => Object.ActiveSelf = false);
}
