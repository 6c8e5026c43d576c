namespace PexloGames;

/// <summary>Shows the whistle while there is a dinosaur to call.</summary>
public sealed class WhistleButton : Component
{
    /// <summary>Must be another object, because this component has to stay active.</summary>
    public Button button = null!;

    [ByName] public void OnPressed() => OwnMount.GetOnOrOff();

    protected override void OnCreated() => button.Clicks.Add(OnPressed);

    /// <summary>Its group may come back after a film in which he has got on or off.</summary>
    protected override void OnEnabled() => Tick();

    protected override void Tick() => button.Object.ActiveSelf = CanShow();

    static bool CanShow() =>
        !OwnMount.CanMount && Game.LocalRider is { lastMountedDino: { OutOfHabitat: true, Dead: false } } walker && walker.MountedDino is null or { IsMounted: false }
        && (walker.followingDino is null || walker.riderWhistle.HasLostFollower);
}
