/*
 * Starts connecting on arrival and shows a waiting display. If TransDDOL wants a room list, the
 * first one to arrive fades out the loading screen, whose callback swaps the waiting display for
 * the panel. Hiding the panel swaps them back and makes later lists count for nothing. The next
 * scene is loaded by TransDDOL, which keeps its path.
 */
namespace PexloGames;

/// <summary>The scene between two scenes, where the connection is made and rooms are chosen.</summary>
public sealed class Trans : NetBehaviour
{
    const float farWhileLeaving = 20;

    public DynamicLocalizedUILabel factsLabel = null!;

    /// <summary>What shows while the player waits.</summary>
    public SceneObject loadingParent = null!;
    public SceneObject homeButton = null!;
    public ChooseRoomPanel chooseRoomPanel = null!;

    /// <summary>
    /// The first is true only between ShowRoomsPanel and HideRoomPanel; the second is never reset
    /// here.
    /// </summary>
    bool showingRoomsPanel, hasChosen;

    public void LoadNextScene() => TransDDOL.Instance?.LoadFromTrans();

    /// <summary>The first list lets the player see. On the way into a room none matters any more.</summary>
    public void UpdateRoomList(List<NetListing> rooms)
    {
        Debug.Log("Trans.UpdateRoomList");
        if (hasChosen || TransDDOL.Instance is not { ShowRoomList: true }) return;

        if (!showingRoomsPanel && LoadingScreenController.Instance is { } screen)
        {
            // Another list can come before the callback has set showingRoomsPanel; removing first
            // keeps it from being registered twice.
            screen.RemoveFadeOutCallback(ShowRoomsPanel);
            screen.AddFadeOutCallback(ShowRoomsPanel);
            screen.FadeOut();
        }
        // Also filled while still hidden, so the panel has its rooms when it opens.
        chooseRoomPanel.UpdateRoomList(rooms);
    }

    public void ShowRoomsPanel()
    {
        // A later fade-out must not open the panel again.
        LoadingScreenController.Instance?.RemoveFadeOutCallback(ShowRoomsPanel);
        UIFramework.Instance?.MoveOutChildren(loadingParent);
        chooseRoomPanel.Object.ActiveSelf = true;
        UIFramework.Instance?.MoveInChildren(chooseRoomPanel.Object);
        chooseRoomPanel.ShowPanel();
        ToggleHomeButton(true);
        showingRoomsPanel = true;
    }

    /// <summary>The player has chosen.</summary>
    public void HideRoomPanel()
    {
        if (Camera.Main is { } camera) camera.far = farWhileLeaving;
        UIFramework.Instance?.MoveOutChildren(chooseRoomPanel.Object);
        UIFramework.Instance?.MoveInChildren(loadingParent);
        ToggleHomeButton(false);
        (showingRoomsPanel, hasChosen) = (false, true);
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

    /// <summary>
    /// A list may have registered the callback without the fade having run it; it must not reach
    /// this component once destroyed.
    /// </summary>
    protected override void OnDestroyed() => LoadingScreenController.Instance?.RemoveFadeOutCallback(ShowRoomsPanel);
}
