namespace PexloGames;

/// <summary>
/// A button in the base that opens the evolution of the player's mount, or the dinosaur index if he is on foot. It is grey if he has
/// no dinosaur. In other areas there is only its key.
/// </summary>
public sealed class ButtonShowEvolutionPopup : Component
{
    public Button button = null!;

    [ByName]
    public void TryShowEvolutionPopup()
    {
        if (Game.CurrentMountedDino is { } dino) DinoInfoWindow.ShowWindow(dino, DinoInfoTabs.Evolution, isOwned: true);
        else if (OwnMount.HasAny) MainSceneUIManager.Instance?.ChangeView(ViewNames.DinoIndex);
        else Tell.Player(OwnMount.NoneToRide);
    }

    protected override void OnEnabled()
    {
        HearWhileOn(Scenes.ActiveChanged, FollowScene);
        HearWhileOn(HabitatManager.InhabitantsChanged, Refresh);
        Refresh();
    }

    protected override void Tick()
    {
        if (!button.Object.ActiveSelf && KeyBindings.WentDown("Evolution") && PlayerScreen.IsPlayerInWorld
            && !PlayerScreen.IsTyping) TryShowEvolutionPopup();
    }

    void FollowScene(Scene before, Scene active) => Refresh();

    void Refresh()
    {
        button.Object.ActiveSelf = Game.IsPlayerAtHome;
        bool hasAny = Game.CurrentMountedDino is not null || HabitatManager.Instance.Alive() is { InhabitantCount: > 0 };
        button.shown = hasAny ? null : ButtonState.Disabled; // It only looks disabled: a click tells the reason.
    }
}
