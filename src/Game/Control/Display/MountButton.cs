namespace PexloGames;

/// <summary>Gets the player on the dinosaur that waits beside him, or off. It takes the place of the whistle when there is no dinosaur to call.</summary>
public sealed class MountButton : Component
{
    /// <summary>Must be another object, because this component has to stay active.</summary>
    public Button button = null!;
    public Sprite icon = null!;

    /// <summary>Whoever presses once too often to get on does not get off again.</summary>
    readonly Deliberate getOff = new(pause: 0.6, atMost: 1.2);

    protected override void OnCreated() => button.Clicks.Add(() =>
    {
        if (icon.sprite == "mount" || getOff.Takes()) OwnMount.GetOnOrOff();
    });

    protected override void OnStarted() => Hear(Game.LocalRider?.OnMountedDinoChanged, getOff.Begin);

    /// <summary>Its group may come back after a film in which he has got on or off.</summary>
    protected override void OnEnabled() => Refresh();

    protected override void Tick()
    {
        bool wasShown = button.Object.ActiveSelf;
        Refresh();
        if (!wasShown && button.Object.ActiveSelf && KeyBindings.WentDown("Mount") && PlayerScreen.IsWorldInSight) Presses.Keep("Mount"); // it hears its key from the next frame on
    }

    void Refresh()
    {
        bool canDismount = OwnMount.CanDismount;
        button.Object.ActiveSelf = canDismount || OwnMount.CanMount || OwnMount.CanRideAgain;
        icon.sprite = canDismount ? "dismount" : "mount";
    }
}
