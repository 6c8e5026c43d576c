namespace PexloGames;

/// <summary>Tells the player why he cannot go further here.</summary>
public sealed class InvisibleBarrier : Component
{
    public string infoMessage = "";

    protected override void OnTriggerEnter(Collider other)
    {
        if (SceneLoader.loadingScene) return; // he still stands where he stood in the last area
        if (Object.IsActive && other.Object.Layer == LayerTable.Index("Players") && other.Object.GetAbove<NetView>() is { IsMine: true })
            Tell.Player(infoMessage);
    }
}
