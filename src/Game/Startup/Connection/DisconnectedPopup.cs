namespace PexloGames;

/// <summary>Tells the player that the connection is lost and is being looked for. Nothing else can be opened meanwhile.</summary>
public sealed class DisconnectedPopup : PopupWindow
{
    public AudioClip? sound;

    protected override void PlayPopUpOpenSound() => SoundManager.Instance?.PlayOnce(sound, 1);
}
