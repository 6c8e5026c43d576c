namespace PexloGames;

/// <summary>The scene between two scenes, where the connection is made and rooms are chosen.</summary>
[Unfinished("hands over to nothing yet")]
public sealed class Trans : Component
{
    public void LoadNextScene() { }
    public void UpdateRoomList(List<NetListing> rooms) { }
    public void HideRoomPanel() { }
    [ByName] public void LoadHomeScene() { }
    public void ToggleHomeButton(bool enabled) { }
}
