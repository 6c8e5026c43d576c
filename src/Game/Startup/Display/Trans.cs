namespace PexloGames;

/// <summary>The transition scene between two scenes, in which the game connects and the player may choose a room.</summary>
public sealed class Trans : NetBehaviour
{
    const float farWhileLeaving = 20;

    public DynamicLocalizedUILabel factsLabel = null!;

    /// <summary>Shown while the player waits.</summary>
    public SceneObject loadingParent = null!;
    public SceneObject homeButton = null!;
    public ChooseRoomPanel chooseRoomPanel = null!;

    bool showingRoomsPanel, hasChosen;

    /// <summary>True while the player looks at the list of rooms.</summary>
    public bool IsChoosing => showingRoomsPanel;

    public void LoadNextScene() => TransDDOL.Instance?.LoadFromTrans();

    /// <summary>Updates the list. The first one uncovers the display; after the player has chosen a room, lists are ignored.</summary>
    public void UpdateRoomList(List<NetListing> rooms)
    {
        Debug.Log("Trans.UpdateRoomList");
        if (hasChosen || TransDDOL.Instance is not { ShowRoomList: true }) return;

        if (!showingRoomsPanel && LoadingScreenController.Instance is { } screen)
        {
            screen.RemoveFadeOutCallback(ShowRoomsPanel);
            screen.AddFadeOutCallback(ShowRoomsPanel);
            screen.FadeOut();
        }
        chooseRoomPanel.UpdateRoomList(rooms);
    }

    public void ShowRoomsPanel()
    {
        LoadingScreenController.Instance?.RemoveFadeOutCallback(ShowRoomsPanel);
        UIFramework.Instance?.MoveOutChildren(loadingParent);
        chooseRoomPanel.Object.ActiveSelf = true;
        UIFramework.Instance?.MoveInChildren(chooseRoomPanel.Object);
        chooseRoomPanel.ShowPanel();
        ToggleHomeButton(true);
        showingRoomsPanel = true;
    }

    /// <summary>Called when the player has chosen a room.</summary>
    public void HideRoomPanel()
    {
        if (Camera.Main is { } camera) camera.far = farWhileLeaving;
        UIFramework.Instance?.MoveOutChildren(chooseRoomPanel.Object);
        UIFramework.Instance?.MoveInChildren(loadingParent);
        ToggleHomeButton(false);
        showingRoomsPanel = false;
        hasChosen = true;
    }

    [ByName]
    public void LoadHomeScene()
    {
        if (showingRoomsPanel) HideRoomPanel();
        TransDDOL.Instance?.LoadMainScene();
    }

    public void ToggleHomeButton(bool enabled)
    {
        if (enabled) UIFramework.Instance?.MoveInChildren(homeButton);
        else UIFramework.Instance?.MoveOutChildren(homeButton);
    }

    protected override void OnStarted()
    {
        Object.Get<NetConnector>()!.ConnectToNet();
        factsLabel.SetTextFromTerm(RandomFacts.Any);
        UIFramework.Instance?.MoveInChildren(loadingParent);
        chooseRoomPanel.Object.ActiveSelf = false;
        ToggleHomeButton(false);
    }

    protected override void OnDestroyed() => LoadingScreenController.Instance?.RemoveFadeOutCallback(ShowRoomsPanel);
}
