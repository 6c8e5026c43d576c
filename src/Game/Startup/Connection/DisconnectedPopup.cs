namespace PexloGames;

/// <summary>Tells the player that the connection is lost and is being looked for. Nothing else can be opened meanwhile.</summary>
public sealed class DisconnectedPopup : PopupWindow
{
    public AudioClip? sound;

    public override void Show()
    {
        MainSceneUIManager.Instance?.DisableViewNavigationAndOverlayUI();
        base.Show();
    }

    protected override void PlayPopUpOpenSound() => SoundManager.Instance?.PlayOnce(sound, 1);

    public override void Hide()
    {
        base.Hide();
        MainSceneUIManager.Instance?.EnableViewNavigationAndOverlayUI();
    }
}
