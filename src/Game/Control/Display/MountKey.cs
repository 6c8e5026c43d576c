namespace PexloGames;

/// <summary>Hears the key for getting on and off while the view changes, when the buttons of one view have gone and those of the other are not there yet.</summary>
public sealed class MountKey : Component
{
    const float secondsWithoutButtons = 0.4f;

    double changedAt = double.NegativeInfinity;

    protected override void OnCreated() => Hear(PlayerScreen.Instance?.OnViewChanged, (previous, next) =>
    {
        if (previous is ViewNames.Follow or ViewNames.Main && next is ViewNames.Follow or ViewNames.Main) changedAt = Time.RealSinceStart;
    });

    protected override void Tick()
    {
        if (Time.RealSinceStart - changedAt < secondsWithoutButtons && KeyBindings.WentDown("Mount") && PlayerScreen.IsWorldInSight && !PlayerScreen.IsTyping
            && TutorialManager.Instance is not { tutorialIsRunning: true } && !Objects.All<ButtonKey>().Any(static button => button.Hears("Mount"))) OwnMount.GetOnOrOff();
    }
}
