namespace PexloGames;

/// <summary>Opens the abilities of the player's mount. Hidden while the player is on foot.</summary>
public sealed class UIAbilityWindowButton : Component
{
    public SceneObject button = null!;
    public PulseOnUnspentPoints pulseOnUnspentPoints = null!;

    DinoBlueprint? shown;

    [ByName]
    public void OnClick()
    {
        if (Game.CurrentMountedDino is { } dino) DinoInfoWindow.ShowWindow(dino, DinoInfoTabs.Abilities, isOwned: true);
    }

    /// <summary>Its group may come back after a film in which he has got on or off.</summary>
    protected override void OnEnabled() => Tick();

    protected override void Tick()
    {
        var record = Game.CurrentMountedDino?.dinoBlueprint;
        button.ActiveSelf = record is not null;
        if (record == shown) return;

        shown = record;
        pulseOnUnspentPoints.SetDino(record as PlayerDino);
    }
}
