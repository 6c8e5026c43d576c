namespace PexloGames;

/// <summary>Takes the whistle's place while all of the player's dinosaurs are at home, and opens the page on which he takes one out.</summary>
public sealed class FetchDinoButton : Component
{
    /// <summary>On another object than this one, which must go on looking.</summary>
    public Button button = null!;

    static bool CanShow =>
        NetworkRoomInfo.IsStoryRoom && Game.LocalRider is { MountedDino: null, followingDino: null } && Game.CurrentOutOfHabitatDino.Alive() is null or { Dead: true }
        && HabitatManager.Instance?.builtHabitats.Exists(static habitat => habitat.InhabitantCount > 0) == true;

    static PlayerDino? Strongest => HabitatManager.Instance.GetAllInhabitants().MaxBy(static dino => (dino.IsSaddled, dino.Level));

    protected override void OnCreated() => button.Clicks.Add(ShowLastRidden);

    protected override void Tick() => button.Object.ActiveSelf = CanShow;

    static void ShowLastRidden() => DinoIndexViewParent.instance?.ShowDinoInIndexView(HabitatManager.Instance.LastOut ?? Strongest);
}
