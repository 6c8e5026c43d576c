namespace PexloGames;

/// <summary>Keeps the key for getting on and off if it is pressed while the view changes, until the button for it is there.</summary>
public sealed class MountKey : Component
{
    const float secondsWithoutButtons = 0.4f;

    double changedAt = double.NegativeInfinity;
    bool isHeld;

    protected override void OnCreated() => Hear(PlayerScreen.Instance?.OnViewChanged, (previous, next) =>
    {
        if (previous is ViewNames.Follow or ViewNames.Main && next is ViewNames.Follow or ViewNames.Main or ViewNames.DinoIndex)
            (changedAt, isHeld) = (Time.RealSinceStart, KeyBindings.AreHeld("Mount"));
    });

    protected override void Tick()
    {
        if (Time.RealSinceStart - changedAt < secondsWithoutButtons && (isHeld || KeyBindings.WentDown("Mount"))) ButtonKey.Keep("Mount");
        isHeld = false;
    }
}
