namespace PexloGames;

/// <summary>The picture beside the player's name. It opens the page about the one whom it shows: his mount or, on foot, himself.</summary>
public sealed class PortraitButton : Component
{
    protected override void OnCreated() => Object.Get<Button>()?.Clicks.Add(Open);

    static void Open()
    {
        if (Game.LocalRider?.MountedDino is { } mount) DinoInfoWindow.ShowWindow(mount, DinoInfoTabs.Bio, isOwned: true);
        else MainSceneUIManager.Instance?.ChangeView(ViewNames.CharacterCustomizationView);
    }
}
