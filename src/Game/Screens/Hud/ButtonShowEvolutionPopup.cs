namespace PexloGames;

/// <summary>
/// At home it leads to what the player's dinosaur can become, or to the page of all dinosaurs if he rides none. Without any it is
/// grey. Elsewhere nobody evolves, and it is not there.
/// </summary>
public sealed class ButtonShowEvolutionPopup : Component
{
    public Button button = null!;

    [ByName]
    public void TryShowEvolutionPopup()
    {
        if (Game.CurrentMountedDino is { } dino) DinoInfoWindow.ShowWindow(dino, DinoInfoTabs.Evolution, isOwned: true);
        else MainSceneUIManager.Instance?.ChangeView(ViewNames.DinoIndex);
    }

    protected override void OnEnabled()
    {
        Scenes.ActiveChanged += FollowScene;
        HabitatManager.OnInhabitantCountChanged += Refresh;
        Refresh();
    }

    protected override void OnDisabled()
    {
        Scenes.ActiveChanged -= FollowScene;
        HabitatManager.OnInhabitantCountChanged -= Refresh;
    }

    void FollowScene(Scene before, Scene active) => Refresh();

    void Refresh()
    {
        button.Object.ActiveSelf = Game.IsPlayerAtHome;
        button.Enabled = Game.CurrentMountedDino is not null || HabitatManager.Instance.Alive() is { InhabitantCount: > 0 };
    }
}
