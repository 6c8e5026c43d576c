namespace PexloGames;

/// <summary>The button over a dinosaur in the holding pen that opens its menu wheel.</summary>
public sealed class ContextWheelFinder : Component
{
    UIFollowTarget? uIFollowTarget;
    Dino? horse;

    [ByName]
    public void ToggleContextWheel()
    {
        horse = horse.Alive() ?? uIFollowTarget.Alive()?.target.Alive()?.GetAbove<Dino>();
        if (horse.Alive() is not null) ContextWheelManager.Instance?.ToggleContextWheel(new(ContextWheelType.DinoContextWheelInPen, clickedDino: horse));
    }

    protected override void OnStarted() => uIFollowTarget = Object.Get<UIFollowTarget>();
}
