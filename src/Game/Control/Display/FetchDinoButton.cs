namespace PexloGames;

/// <summary>Replaces the whistle while all of the player's dinosaurs are at home. It opens the page from which he can take one outside.</summary>
public sealed class FetchDinoButton : Component
{
    /// <summary>Must be another object, because this component has to stay active.</summary>
    public Button button = null!;

    static bool CanShow =>
        NetworkRoomInfo.IsStoryRoom && Game.LocalRider is { MountedDino: null, followingDino: null } && Game.CurrentOutOfHabitatDino.Alive() is null or { Dead: true }
        && HabitatManager.Instance?.builtHabitats.Exists(static habitat => habitat.InhabitantCount > 0) == true;

    protected override void OnCreated() => button.Clicks.Add(static () => DinoIndexViewParent.instance?.ShowDinoInIndexView(HabitatManager.Instance.NextOut));

    /// <summary>Its group may come back after a film in which he has got on or off.</summary>
    protected override void OnEnabled() => Tick();

    protected override void Tick() => button.Object.ActiveSelf = CanShow;
}
